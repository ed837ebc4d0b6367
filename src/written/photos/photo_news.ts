import { Api } from '../../api/api';
import { showSnack } from '../../kit/layers/messenger';
import type { RefusedPhoto } from './coming_photos';
import type { Sent } from './sent';

/** Tells who has left the exam's page, or has not been there since a restart, what becomes of its photos. */
export class PhotoNews {
  readonly #person = Api.person;
  /** They have read that photos are still on their way, and may rely on it. */
  #isPromised = false;

  /** The page is left. */
  leave(left: number, isHandingIn: boolean): void {
    this.#isPromised = false;
    if (left === 0) return;
    const first = isHandingIn ? 'খাতা এখনো জমা হয়নি। ' : '';
    this.#promise(`${first}${left} টি ছবি এখনো যাচ্ছে, পাতা ছাড়লেও যাবে। অ্যাপ খোলা রাখুন।`);
  }

  /** A sending is over: `left` photos are still to arrive, and those in `refused` can't be taken. */
  ended(left: number, refused: readonly RefusedPhoto[], sent: Sent): void {
    const { count, refusals, failure, isLate } = sent;
    // After a restart the exam's page tells of photos that were too late: nobody waits for them.
    if (isLate && !this.#isPromised) return;
    if (left === 0) {
      if (count + refusals.length === 0) return;
      this.#tell(
        refused.length > 0
          ? `খাতার ${refused.length} টি ছবি নেওয়া যায়নি: ${refused[0]!.reason}`
          : 'খাতার সব ছবি উঠেছে। পরীক্ষার পাতায় গিয়ে খাতা জমা দিন।',
      );
    } else if (isLate) {
      this.#tell(`খাতার ${left} টি ছবি ওঠেনি: ${failure}`);
      this.#isPromised = false;
    } else if (!this.#isPromised) {
      this.#promise(`খাতার ${left} টি ছবি এখনো যায়নি। ইন্টারনেট এলে নিজে থেকেই যাবে।`);
    }
  }

  #promise(text: string): void {
    this.#isPromised = true;
    this.#tell(text);
  }

  /** Who has to sign in reads that first, and nobody hears of another one's photos. */
  #tell(text: string): void {
    if (Api.I.token !== null && Api.person === this.#person) showSnack(text, { seconds: 6 });
  }
}
