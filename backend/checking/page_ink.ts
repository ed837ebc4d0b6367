import type { Person } from '../accounts/people';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { body, family } from '../request';
import type { ScriptPage } from '../written/scripts';
import { scriptAt, teacher } from './asked';
import { holderOf, needFree, take } from './holds';

/** What teachers draw on the photographed pages. The student sees it with the result. */
export const pageInk = family();

pageInk.put('/checker/pages/:id/annotations', async (c) => {
  const person = teacher(c);
  const { world } = c.var;
  const { strokes, texts } = await body(c);
  if (!Array.isArray(strokes)) refuse(422, 'দাগগুলো আসেনি।');
  if (texts !== undefined && !Array.isArray(texts)) refuse(422, 'লেখাগুলো আসেনি।');
  const page = recordById(world.scriptPages, c.req.param('id'), 'পাতাটি আর নেই।');
  const { script } = scriptAt(world, page.scriptId, person);
  // The last ink may arrive after the marks; then the script stays closed.
  needFree(world, script, person);
  if (holderOf(world, script)) take(world, script, person);
  draw(page, person, strokes, texts ?? page.annotations?.texts ?? []);
  return c.json({});
});

function draw(page: ScriptPage, person: Person, strokes: unknown[], texts: unknown[]): void {
  const ink = [...strokes, ...texts] as { a?: unknown }[];
  const authors = ink.flatMap(({ a }) => (typeof a === 'number' ? a : []));
  // Ink without an author may be anybody's who has drawn here.
  const others = authors.length < ink.length ? [...page.inkBy, person.id] : [];
  page.inkBy = [...new Set([...authors, ...others])].sort((a, b) => a - b);
  page.annotations = ink.length > 0 ? { v: 1, strokes, texts } : null;
}
