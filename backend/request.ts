import type { HttpBindings } from '@hono/node-server';
import { type Context, Hono, type MiddlewareHandler } from 'hono';
import type { Person } from './accounts/people';
import { refuse } from './refusal';
import type { World } from './world';

/** What every endpoint finds in `c.var`. */
export interface Env {
  Variables: { world: World };
}

/** The console's endpoints also find there who asks. */
export interface AdminEnv {
  Variables: { world: World; admin: Person };
}

/** A request to either. */
export type Asked = Omit<Context<Env>, 'get' | 'set'>;

/** An empty family of endpoints. */
export const family = () => new Hono<Env>();

/** One for the console: served under /admin, where only administrators get. */
export const adminFamily = () => new Hono<AdminEnv>();

const tokenOf = (c: Asked) => c.req.header('Authorization')?.replace(/^Bearer /, '');

/** The person whose token came with the request, if it is alive. */
export function sender(c: Asked): Person | undefined {
  const { sessions, people } = c.var.world;
  const token = tokenOf(c);
  const session = token && sessions.find((session) => session.token === token);
  return session ? people.find(({ id }) => id === session.personId) : undefined;
}

/** The person who asks; without a living session the request ends here. */
export function signedIn(c: Asked): Person {
  const person = sender(c);
  if (person) {
    person.lastSeenAt = c.var.world.now();
    return person;
  }
  return tokenOf(c)
    ? refuse(401, 'লগইনের মেয়াদ শেষ — আবার লগইন করুন।', { code: 'SESSION_EXPIRED' })
    : refuse(401, 'আগে লগইন করুন।');
}

/** Lets nobody but an administrator pass. */
export const administratorsOnly: MiddlewareHandler<AdminEnv> = (c, next) => {
  const person = signedIn(c);
  if (!person.isAdmin) refuse(403, 'এই কাজ শুধু অ্যাডমিন করতে পারেন।');
  c.set('admin', person);
  return next();
};

/** Where a request comes from; empty for who asks in the same process, as tests may. */
export const addressOf = (c: Asked): string =>
  (c.env as HttpBindings | undefined)?.incoming?.socket.remoteAddress ?? '';

/** The keys of a JSON body; a body that is none has no keys. */
export async function body(c: Asked): Promise<Record<string, unknown>> {
  const sent: unknown = await c.req.json().catch(() => null);
  return sent && typeof sent === 'object' && !Array.isArray(sent) ? { ...sent } : {};
}

/** A text as it was sent; anything else is empty. */
export const text = (value: unknown): string => (typeof value === 'string' ? value : '');
