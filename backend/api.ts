/*
 * Builds the app that answers the API: it gives one world to the handlers, mounts the routes of
 * the subsystems, and turns what they throw into replies, a Refusal with its own status and
 * anything else as a logged 500.
 */
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import type { Faults } from './faults';
import { Refusal } from './refusal';
import { administratorsOnly, type Env } from './request';
import { noteActivity, toldPath } from './support/activity';
import { noteServerError } from './support/error_kinds';
import { SUBSYSTEMS, type World } from './world';

/** Everything under /api. A packaged client has an origin of its own, so any may call. */
export function api(world: World, faults: Faults): Hono<Env> {
  const app = new Hono<Env>();
  // Hono runs these in the order they are added, so the world is set before a route's handler
  // reads it from c.var.
  app.use(cors({ maxAge: 7200 }), faults.strike, (c, next) => {
    c.set('world', world);
    for (const { pass } of SUBSYSTEMS) pass?.(world);
    return next();
  });
  app.use(noteActivity);
  // Must stand before the routes, or their handlers would answer without this check.
  app.use('/admin/*', administratorsOnly);
  for (const { families = [], adminFamilies = [] } of SUBSYSTEMS) {
    for (const family of families) app.route('/', family);
    for (const family of adminFamilies) app.route('/admin', family);
  }
  app.notFound((c) => c.json({ message: 'এই ঠিকানায় কিছু নেই।' }, 404));
  app.onError((error, c) => {
    if (error instanceof Refusal) return c.json(error.body, error.status);
    console.error(error);
    noteServerError(c, error, toldPath(c));
    return c.json({ message: 'সার্ভারে সমস্যা হয়েছে।' }, 500);
  });
  return app;
}
