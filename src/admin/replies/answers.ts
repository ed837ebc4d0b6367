import { RepliesDeskApi } from '../../api/desks/replies_calls';
import { ownThings } from '../../util/own_things';
import { asRecords, asText } from '../../util/parse';
import { SureRequest } from '../../util/sure_request';
import { Value } from '../../util/value';

/** When a customer's message was answered last; empty where it was not. */
async function answeredAt(id: number): Promise<string> {
  const { rows } = await RepliesDeskApi.adminWhatsappReplies('all');
  return asText(asRecords(rows).find((reply) => reply.id === id)?.answered_at);
}

const answerTo = (id: number) =>
  new SureRequest((text: string) => RepliesDeskApi.adminWhatsappReplyRespond(id, text), {
    read: () => answeredAt(id),
    find: (_, now, before: string | null) => {
      if (before === null) return now ? 'maybe' : null;
      return now !== before && now ? now : null;
    },
  });

/** Answers to customers. Each text is kept until it is sent, also while another page is open. */
export class Answers {
  /** The texts by the id of the customer's message. */
  readonly texts = new Value<Readonly<Record<number, string>>>({});
  readonly #requests = new Map<number, ReturnType<typeof answerTo>>();

  keep(id: number, text: string): void {
    this.texts.now = { ...this.texts.now, [id]: text };
  }

  /** Sends the text that was written to this customer, trimmed. */
  async send(id: number): Promise<void> {
    const request = this.#requests.get(id) ?? answerTo(id);
    this.#requests.set(id, request);
    const text = this.#textFor(id);
    await request.send(text);
    this.#gone(id, text);
  }

  /**
   * Looks whether answers have arrived whose own answer was lost. True where one has: its text is dropped, so
   * the next one counts as new.
   */
  async check(): Promise<boolean> {
    let isThere = false;
    for (const [id, request] of this.#requests) {
      const sent = request.unheard?.sent;
      const found = await request.check().catch(() => null);
      if (!found || found === 'maybe') continue;
      isThere = true;
      this.#gone(id, sent);
    }
    return isThere;
  }

  #textFor(id: number): string {
    return (this.texts.now[id] ?? '').trim();
  }

  /** Drops a text that has been sent, unless it was changed meanwhile. */
  #gone(id: number, sent: string | undefined): void {
    if (this.#textFor(id) === sent) this.keep(id, '');
  }
}

const own = ownThings<Answers>();

/** The answers of the account that is signed in: colleagues on the same device don't share them. */
export function ownAnswers(): Answers {
  const answers = own.get('answers') ?? new Answers();
  own.set('answers', answers);
  return answers;
}
