import { startSession } from './accounts/people';
import type { Backend } from './backend';

/** One request as the client sends it: "POST /auth/login". A test names the keys it carries on with. */
export async function ask<Reply = unknown>(
  backend: Backend,
  call: string,
  body?: unknown,
  token?: string,
): Promise<Reply & { status: number }> {
  const [method, path] = call.split(' ');
  const reply = await fetch(`${backend.url}/api${path}`, {
    method,
    headers: {
      ...(body !== undefined && { 'Content-Type': 'application/json' }),
      ...(token && { Authorization: `Bearer ${token}` }),
    },
    body: JSON.stringify(body),
  });
  return { status: reply.status, ...((await reply.json()) as Reply) };
}

/** Asks as the person with this id, or as nobody. */
export function asker<Reply = unknown>(backend: Backend, personId?: number) {
  const person = backend.world.people.find(({ id }) => id === personId);
  const token = person && startSession(backend.world, person).token;
  return (call: string, body?: unknown) => ask<Reply>(backend, call, body, token);
}
