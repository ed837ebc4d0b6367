import { Api } from '../api/api';
import type { GuestExam } from './guest_exam';

/**
 * Who sits the exam. After an expired session somebody else may sign in, and nobody's answers go out
 * under another name.
 */
export class Sitter {
  #id = Api.userId;
  readonly #token: string | null;

  constructor(
    private readonly api: Api,
    readonly guest: GuestExam | null,
  ) {
    this.#token = api.token;
  }

  get isThere(): boolean {
    if (this.guest) return true;
    const { token } = this.api;
    // On a slow line the user's id may become known only after the exam has begun.
    if (token === this.#token) this.#id ??= Api.userId;
    const id = this.#id ?? Api.lastUserId;
    return id === null ? token === null || token === this.#token : id === Api.person;
  }
}
