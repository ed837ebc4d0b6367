import { HttpFailure, withLimit } from '../../util/failure';
import { asText, type JsonMap } from '../../util/parse';

/** Longer than this nobody waits to hear whether a request has arrived after all. */
const LIMIT = 15_000;

/** Nothing was done: the client kept it back, or the backend said no. */
const isRefused = (failure: unknown): boolean =>
  failure instanceof HttpFailure &&
  (failure.kind === 'cancel' || (failure.status !== null && failure.status < 500));

interface Sending<Order> {
  send: (order: Order) => Promise<JsonMap>;
  /** Whether the backend's records tell of it now, and did not before. */
  hasArrived: () => Promise<boolean>;
  /** Said where the backend says nothing, or was not heard. */
  sent: string;
}

/**
 * A request that costs money, and often has already: people pay before they send it. Where the answer
 * is lost on the way, the backend's records tell whether the request has arrived: nobody is told that
 * it failed when it did not, sends it twice, or pays again.
 */
export class SureRequest<Order> {
  /** One went out, and nobody knows what became of it. */
  isUnsure = false;

  constructor(private readonly how: Sending<Order>) {}

  /** Answers what to tell the buyer. */
  async send(order: Order): Promise<string> {
    const { send, sent } = this.how;
    if (this.isUnsure && (await this.hasArrived())) return sent;
    try {
      const { message } = await send(order);
      return asText(message) || sent;
    } catch (failure) {
      if (isRefused(failure)) throw failure;
      this.isUnsure = true;
      if (await this.hasArrived()) return sent;
      throw failure;
    }
  }

  private hasArrived(): Promise<boolean> {
    return withLimit(this.how.hasArrived(), LIMIT).catch(() => false);
  }
}
