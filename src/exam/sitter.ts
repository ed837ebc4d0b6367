import { Api } from '../api/api';
import { ResumeSpot } from '../resume/resume_spot';
import { asText } from '../util/parse';
import type { GuestExam } from './guest_exam';

/**
 * Who sits the exam. After an expired session somebody else may sign in, and nobody's answers go out
 * under another name.
 */
export class Sitter {
  #id = Api.userId;
  readonly #token: string | null;
  /** Where nobody could say at the start who this is, the trail knows who used the client last. */
  readonly #last = ResumeSpot.person;
  /** Tells apart who share a device; empty where nobody knows. A guest comes back to the same session. */
  readonly name: string;

  constructor(
    private readonly api: Api,
    readonly guest: GuestExam | null,
  ) {
    this.#token = api.token;
    this.name = guest ? `guest-${asText(guest.payload.session_id)}` : asText(this.#last);
  }

  get isThere(): boolean {
    if (this.guest) return true;
    const { token } = this.api;
    // On a slow line the user's id may become known only after the exam has begun.
    if (token === this.#token) this.#id ??= Api.userId;
    if (this.#id !== null) return this.#id === Api.userId;
    return token === null || token === this.#token || (this.#last ?? NaN) === Api.userId;
  }
}
