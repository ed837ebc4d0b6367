import { RepliesDeskApi } from '../../api/desks/replies_calls';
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
 * What is written to customers while the page is open. Each text is kept until it has gone out, and no
 * reply gets two answers at once.
 */
export class Answers {
  /** The replies whose answers are on their way. */
  readonly sending = new Value<readonly number[]>([]);
  readonly #texts = new Map<number, string>();
  readonly #requests = new Map<number, ReturnType<typeof answerTo>>();

  textFor(id: number): string {
    return this.#texts.get(id) ?? '';
  }

  keep(id: number, text: string): void {
    this.#texts.set(id, text);
  }

  /** Sends what was written to this customer, without the blanks around it. */
  async send(id: number): Promise<void> {
    const text = this.textFor(id).trim();
    const request = this.#requests.get(id) ?? answerTo(id);
    this.#requests.set(id, request);
    this.sending.now = [...this.sending.now, id];
    try {
      await request.send(text);
      this.#texts.delete(id);
    } finally {
      this.sending.now = this.sending.now.filter((other) => other !== id);
    }
  }
}
