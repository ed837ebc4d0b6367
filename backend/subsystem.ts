import type { Hono } from 'hono';
import type { AdminEnv, Env } from './request';
import type { World } from './world';

/** One folder of this backend: its endpoints and its part of the world. */
export interface Subsystem<Part> {
  /** Its part of a new world. */
  world(now: number): Part;
  /** Demo records that need those of other subsystems; by then every part is there. */
  fill?(world: World): void;
  /** What time alone has brought, before each request. */
  pass?(world: World): void;
  families?: Hono<Env>[];
  /** The console's families; their paths go on from /admin. */
  adminFamilies?: Hono<AdminEnv>[];
}
