import { RepliesDeskApi } from '../../api/desks/replies_calls';
import { ownThings } from '../../util/own_things';
import { asRecords, asText } from '../../util/parse';
import { SureRequest } from '../../util/sure_request';
import { Value } from '../../util/value';

/** When the reply was answered last; empty where it was not. */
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

/**
 * What is written to customers. Each text is kept until it has gone out, also while somebody is on another
 * page, as the one where WhatsApp is switched on.
 */
export class Answers {
  /** By the reply's id. */
  readonly texts = new Value<Readonly<Record<number, string>>>({});
  readonly #requests = new Map<number, ReturnType<typeof answerTo>>();

  keep(id: number, text: string): void {
    this.texts.now = { ...this.texts.now, [id]: text };
  }

  /** Sends what was written to this customer, without the blanks around it. */
  async send(id: number): Promise<void> {
    const request = this.#requests.get(id) ?? answerTo(id);
    this.#requests.set(id, request);
    const text = this.#textFor(id);
    await request.send(text);
    this.#gone(id, text);
  }

  /**
   * Asks after the answers of which nobody has heard; true where one has gone out after all. What is written
   * to that customer from then on is another answer.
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

  /** What was written since then stays. */
  #gone(id: number, sent: string | undefined): void {
    if (this.#textFor(id) === sent) this.keep(id, '');
  }
}

const own = ownThings<Answers>();

/** Those of whoever is signed in: nobody finds, or sends, what a colleague has begun on the same device. */
export function ownAnswers(): Answers {
  const answers = own.get('answers') ?? new Answers();
  own.set('answers', answers);
  return answers;
}
