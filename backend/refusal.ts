/** An answer that says no; `api.ts` turns it into the reply. */
export class Refusal extends Error {
  constructor(
    readonly status: 401 | 403 | 404 | 409 | 422 | 429,
    readonly body: Record<string, unknown>,
  ) {
    super(`refused with ${status}`);
  }
}

/** Ends the request with one line for the person who asked. */
export function refuse(status: Refusal['status'], message: string, more = {}): never {
  throw new Refusal(status, { message, ...more });
}

/** Ends the request with a line for a field of the form. */
export function refuseField(field: string, line: string): never {
  throw new Refusal(422, { errors: { [field]: [line] } });
}
