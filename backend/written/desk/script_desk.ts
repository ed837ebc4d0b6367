/*
 * Shows administrators the scripts of an exam and lets them decide which teacher checks what.
 * Routes that start from a script find it with `scriptAt`, which also builds the desk of its exam,
 * and turn the ids they were sent into teachers and part keys before they call the moves. After a
 * change they send the full list again through `scriptsReply`, so that the page sees every effect
 * of the move.
 */
import { asMap } from '../../../src/util/parse';
import type { Person } from '../../accounts/people';
import type { PartKey } from '../../checking/checkings';
import { cancelRecheck, moveScript, recheck } from '../../checking/moves';
import { type Desk, deskOf, sharedOut } from '../../checking/pieces';
import { handedIn } from '../../checking/queue';
import { scriptRow } from '../../checking/script_list';
import { nameOf } from '../../checking/script_log';
import { allParts } from '../../checking/script_reply';
import { mayCheck } from '../../checking/teachers';
import { examById } from '../../exams/exams';
import { recordById } from '../../records';
import { refuse } from '../../refusal';
import { type Asked, adminFamily, body } from '../../request';
import type { World } from '../../world';
import type { Script } from '../scripts';
import { partToSetUp } from '../written_parts';
import { assignFacts, teacherFacts } from './checker_facts';

/** Every script of an exam, and whose it is. */
export const scriptDesk = adminFamily();

const deskFor = (world: World, examId: unknown): Desk => {
  const exam = examById(world, examId);
  return deskOf(world, exam, partToSetUp(world, exam));
};

function scriptsReply(world: World, desk: Desk) {
  const scripts = handedIn(world, desk);
  const ids = new Set(scripts.map(({ id }) => id));
  // Second-round pieces of this exam's scripts only; `world.pieces` holds those of other exams as
  // well. In `recheck_last` a later piece replaces an earlier one of the same part, so each part
  // names the checker of its last piece in the list.
  const second = world.pieces.filter(({ scriptId, round }) => round === 2 && ids.has(scriptId));
  return {
    submissions: scripts.map((script) => rowOf(world, desk, script)),
    script_assign: assignFacts(world, desk),
    checkers: teacherFacts(world),
    recheck_last: Object.fromEntries(second.map(({ part, checkerId }) => [part, checkerId])),
    part_mode: desk.checking.generalMarks !== null,
  };
}

function rowOf(world: World, desk: Desk, script: Script) {
  const pieces = sharedOut(world, desk, script);
  // Names whoever still has work: with marks 7 and null it is the second piece, with 7 and 9 the
  // last one. A script without pieces leaves this undefined, and both assigned fields become null.
  const left = pieces.find(({ marks }) => marks === null) ?? pieces.at(-1);
  return {
    ...scriptRow(world, desk, script),
    assigned_to: left?.checkerId ?? null,
    assigned_name: nameOf(world, left?.checkerId ?? null),
    parts: allParts(world, desk, pieces),
  };
}

scriptDesk.get('/written/:id/submissions', (c) =>
  c.json(scriptsReply(c.var.world, deskFor(c.var.world, c.req.param('id')))),
);

function scriptAt(c: Asked) {
  const { world } = c.var;
  const missing = 'খাতাটি পাওয়া যায়নি।';
  const script = recordById(world.scripts, c.req.param('id'), missing);
  // A draft gets the same answer as a script that doesn't exist, so nothing can be assigned before
  // it is handed in.
  if (script.status === 'DRAFT') refuse(404, missing);
  return { world, script, desk: deskFor(world, script.examId) };
}

/**
 * Searches only among those who may check now, so the id of anybody else is refused just like an
 * unknown one.
 */
const teacherAt = (world: World, id: unknown): Person =>
  recordById(
    world.people.filter((person) => mayCheck(world, person)),
    id,
    'ইনি আর শিক্ষক নন।',
  );

scriptDesk.post('/written/submissions/:id/checker', async (c) => {
  const { checker_id } = await body(c);
  const { world, script, desk } = scriptAt(c);
  moveScript(world, desk, script, { to: teacherAt(world, checker_id), by: c.var.admin });
  return c.json(scriptsReply(world, desk));
});

const PARTS: readonly PartKey[] = ['all', 'general', 'subjective'];

/**
 * Returns the matching constant instead of the sent value, which gives the type `PartKey` without
 * a cast.
 */
const partAt = (sent: unknown): PartKey =>
  PARTS.find((key) => key === sent) ?? refuse(422, 'খাতার কোন অংশ, বলুন।');

/** One part goes to another teacher, or parts have a second examiner, or have none any more. */
scriptDesk.post('/written/submissions/:id/parts', async (c) => {
  // The order of the branches matters: `round` 1 moves a part even if `cancel` is sent as well,
  // and whatever is neither of the two counts as a request for second examiners.
  const { round, part, checker_id, checkers, cancel } = await body(c);
  const { world, script, desk } = scriptAt(c);
  const by = c.var.admin;
  if (round === 1) {
    moveScript(world, desk, script, { part: partAt(part), to: teacherAt(world, checker_id), by });
  } else if (cancel === true) {
    cancelRecheck(world, desk, script, by);
  } else {
    const chosen = Object.entries(asMap(checkers));
    if (chosen.length === 0) refuse(422, '২য় পরীক্ষক বাছুন।');
    // The whole map is built before `recheck` runs, so one bad part or teacher refuses the request
    // with no part changed. `{ general: 4, subjective: 9 }` gives two entries, each with its own
    // teacher.
    const teachers = new Map(chosen.map(([key, id]) => [partAt(key), teacherAt(world, id)]));
    recheck(world, desk, script, { teachers, by });
  }
  return c.json(scriptsReply(world, desk));
});
