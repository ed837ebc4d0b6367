import type { Context, MiddlewareHandler } from 'hono';
import { routePath } from 'hono/route';
import { addressOf, type Env, sender } from '../request';

/** One request, without anything that was sent or answered. */
export interface Activity {
  id: number;
  at: number;
  personId: number | null;
  method: string;
  /** Without its query, and with "…" for what opens a door. */
  path: string;
  status: number;
  ms: number;
  /** Empty for who asks in the same process, as tests may. */
  ip: string;
}

/** A world that runs for days forgets the oldest. */
const KEPT = 50_000;

/** Notes every request, but not those for the notes: turning their pages would move them on. */
export const noteActivity: MiddlewareHandler<Env> = async (c, next) => {
  const { world } = c.var;
  // Signing out ends the session that tells who it was.
  const personId = sender(c)?.id ?? null;
  const start = performance.now();
  await next();
  if (c.req.path.startsWith('/api/admin/activity')) return;
  const { activities } = world;
  if (activities.length >= 2 * KEPT) activities.splice(0, KEPT);
  activities.push({
    id: (activities.at(-1)?.id ?? 0) + 1,
    at: world.now(),
    personId,
    method: c.req.method,
    path: toldPath(c),
    status: c.res.status,
    ms: Math.round(performance.now() - start),
    ip: addressOf(c),
  });
};

/** The path that was asked for. Some files are opened by a secret in their address: it is left out. */
export function toldPath(c: Context<Env>): string {
  const names = routePath(c, -1).split('/');
  return c.req.path
    .split('/')
    .map((part, at) => ([':token', ':key'].includes(names[at]!) ? '…' : part))
    .join('/')
    .replace(/^\/api/, '');
}

const CHANGES: Record<string, string> = { PUT: '.update', DELETE: '.delete' };

/** What was done, in a word or two: "exam.submit", "admin.questions.update". */
export function actionOf({ method, path }: Activity): string {
  const words = path.split('/').filter((part) => /^[a-z]/.test(part));
  const [family = '', ...rest] = words.map((word) => (word === 'exam-events' ? 'exam' : word));
  return [family, ...rest].join('.') + (CHANGES[method] ?? '');
}
