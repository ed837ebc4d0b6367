import type { Person } from '../accounts/people';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { body, family } from '../request';
import type { World } from '../world';
import { isDone, type Script, type ScriptPage } from '../written/scripts';
import { scriptAt, teacher } from './asked';
import { holderOf, needFree, take } from './holds';
import { type Desk, isFor, isOpenPiece, piecesOf } from './pieces';

/** What teachers draw on the photographed pages. The student sees it with the result. */
export const pageInk = family();

pageInk.put('/checker/pages/:id/annotations', async (c) => {
  const person = teacher(c);
  const { world } = c.var;
  const { strokes, texts } = await body(c);
  if (!Array.isArray(strokes)) refuse(422, 'দাগগুলো আসেনি।');
  if (texts !== undefined && !Array.isArray(texts)) refuse(422, 'লেখাগুলো আসেনি।');
  const page = recordById(world.scriptPages, c.req.param('id'), 'পাতাটি আর নেই।');
  const { script, desk } = scriptAt(world, page.scriptId, person);
  // The last ink may arrive after the marks; then the script stays closed.
  needFree(world, script, person);
  needShare(world, desk, script, person);
  if (holderOf(world, script)) take(world, script, person);
  draw(page, person, strokes, texts ?? page.annotations?.texts ?? []);
  return c.json({});
});

/** What another teacher has finished takes ink only from who gave a mark there, or is about to. */
function needShare(world: World, desk: Desk, script: Script, person: Person): void {
  if (!isDone(script)) return;
  const pieces = piecesOf(world, desk, script);
  const hasMarked = pieces.some((piece) => piece.checkerId === person.id && !isOpenPiece(piece));
  const isOpened = holderOf(world, script) !== undefined;
  const marksAnew = pieces.some(
    (piece) => isFor(world, desk, piece, person) && (isOpened || !isOpenPiece(piece)),
  );
  if (!hasMarked && !marksAnew) refuse(403, 'এই খাতা অন্য শিক্ষক দেখে শেষ করেছেন।');
}

/** Nobody changes what another teacher has drawn under their own name. */
function draw(page: ScriptPage, person: Person, strokes: unknown[], texts: unknown[]): void {
  const isTheirs = (item: unknown) => {
    const { a: author } = Object(item) as { a?: unknown };
    return typeof author === 'number' && author !== person.id;
  };
  const merged = (before: unknown[] = [], now: unknown[]) => [
    ...before.filter(isTheirs),
    ...now.filter((item) => !isTheirs(item)),
  ];
  const lines = merged(page.annotations?.strokes, strokes);
  const labels = merged(page.annotations?.texts, texts);
  const ink = [...lines, ...labels] as { a?: unknown }[];
  const authors = ink.flatMap(({ a }) => (typeof a === 'number' ? a : []));
  // Ink without an author may be anybody's who has drawn here.
  const others = authors.length < ink.length ? [...page.inkBy, person.id] : [];
  page.inkBy = [...new Set([...authors, ...others])].sort((a, b) => a - b);
  page.annotations = ink.length > 0 ? { v: 1, strokes: lines, texts: labels } : null;
}
