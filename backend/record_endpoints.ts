import type { Context, Hono } from 'hono';
import { add, drop, recordById } from './records';
import { type AdminEnv, body } from './request';

type AskedByAdmin = Context<AdminEnv>;

/** Records that the console only lists, adds, changes and deletes. */
interface RecordEndpoints<R extends { id: number }> {
  /** Where they are kept: in the world, or in a record that the path names. */
  list(c: AskedByAdmin): R[];
  /** What a body makes of a record, which is `old` when it changes one; bad fields are refused. */
  read(sent: Record<string, unknown>, old: R | undefined, c: AskedByAdmin): Omit<R, 'id'>;
  /** Has every key that bodies have: a change may send some of them, the others stay. */
  reply(record: R, c: AskedByAdmin): Record<string, unknown>;
  /** Keys that the client leaves out to empty them. */
  emptied?: string[];
  /** Answers who asks for a record that is gone. */
  missing: string;
  changedBy: 'PUT' | 'POST';
}

/**
 * Gives a family of the console the four endpoints of such records: GET and POST at the path, PUT or
 * POST and DELETE at the path with an id. One that the family has defined before takes precedence.
 */
export function recordEndpoints<R extends { id: number }>(
  family: Hono<AdminEnv>,
  path: string,
  { list, read, reply, emptied = [], missing, changedBy }: RecordEndpoints<R>,
): void {
  family.get(path, (c) => c.json(list(c).map((record) => reply(record, c))));

  family.post(path, async (c) => {
    const sent = await body(c);
    return c.json(reply(add(list(c), read(sent, undefined, c)), c));
  });

  family.on(changedBy, `${path}/:id`, async (c) => {
    const sent = await body(c);
    const record = recordById(list(c), c.req.param('id'), missing);
    const kept = Object.entries(reply(record, c)).filter(([key]) => !emptied.includes(key));
    Object.assign(record, read({ ...Object.fromEntries(kept), ...sent }, record, c));
    return c.json(reply(record, c));
  });

  family.delete(`${path}/:id`, (c) => {
    const record = recordById(list(c), c.req.param('id'), missing);
    drop(list(c), (one) => one === record);
    return c.json({});
  });
}
