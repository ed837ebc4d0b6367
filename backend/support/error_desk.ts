/*
 * Lists kinds of failures for the console, with figures on all of them, and lets an administrator
 * mark one as resolved or open it again. The kinds come from the world, where noteError counts
 * each failure and reopens its kind. Resolving changes only the state and the note, so the
 * occurrences remain.
 */
import { DAY, momentLabel } from '../labels';
import { pageOf } from '../paging';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { adminFamily, body, text } from '../request';
import type { World } from '../world';
import type { ErrorKind } from './error_kinds';

/** Failures of the client and of this backend, until somebody has mended them. */
export const errorDesk = adminFamily();

/** How much goes wrong, whatever of it is looked at. */
export function errorFigures({ errorKinds, now }: World) {
  const dayAgo = now() - DAY;
  // Counts single failures, not kinds: one kind that failed four times since yesterday adds 4.
  const recent = errorKinds.flatMap(({ times }) => times.filter((at) => at > dayAgo));
  return {
    last_24h: recent.length,
    unresolved_count: errorKinds.filter(({ isResolved }) => !isResolved).length,
    total: errorKinds.length,
  };
}

errorDesk.get('/error-logs', (c) => {
  const { world } = c.var;
  const { source, unresolved } = c.req.query();
  const found = world.errorKinds
    .filter((kind) => (!source || kind.source === source) && !(unresolved && kind.isResolved))
    .toSorted((a, b) => lastOf(b) - lastOf(a));
  // The figures cover every kind, whatever the filters and the page.
  return c.json({ ...pageOf(c, found, errorReply(world)), ...errorFigures(world) });
});

errorDesk.post('/error-logs/:id/resolve', async (c) => {
  const kind = recordById(c.var.world.errorKinds, c.req.param('id'), 'ত্রুটিটি আর নেই।');
  const sent = await body(c);
  const [isResolved, note] = [sent.is_resolved === true, text(sent.note)];
  // Sent again since its answer was lost, it is the same; another note would take somebody’s place.
  if (isResolved && kind.isResolved && note !== kind.note) {
    refuse(409, 'আরেকজন আগেই সমাধান-চিহ্ন দিয়েছেন।');
  }
  // Opening a kind again keeps its note, so what was done before can still be read.
  Object.assign(kind, isResolved ? { isResolved, note } : { isResolved });
  return c.json({});
});

/**
 * Times are added in order, so the last is the latest. A kind without any sorts to the end.
 */
const lastOf = ({ times }: ErrorKind): number => times.at(-1) ?? 0;

/**
 * Empty texts are sent as null. The user and ip are those of the latest failure, while context is
 * from the first and last_context from the latest.
 */
const errorReply = (world: World) => (kind: ErrorKind) => {
  const person = world.people.find(({ id }) => id === kind.personId);
  return {
    id: kind.id,
    occurrences: kind.times.length,
    is_resolved: kind.isResolved,
    source: kind.source,
    type: kind.type,
    status_code: kind.statusCode,
    message: kind.message,
    url: kind.url || null,
    method: kind.method || null,
    file: kind.file || null,
    line: kind.line,
    last_seen_at: momentLabel(lastOf(kind)),
    user: person ? { name: person.name } : null,
    ip: kind.ip || null,
    resolve_note: kind.note || null,
    context: kind.context,
    last_context: kind.lastContext,
  };
};
