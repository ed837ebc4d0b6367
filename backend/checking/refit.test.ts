/*
 * Takes an exam from one total to two parts and back again, with one script that was marked before
 * the change and one that was not. Both are asked for their pieces first, because `refit` passes
 * over a script that has none yet. After each `refit` the unmarked script has to follow the new
 * division.
 */
import { expect, test } from 'vitest';
import { makeWorld } from '../world';
import { addScript, addWrittenExam } from '../written/add_written';
import { writtenPartOf } from '../written/written_parts';
import { addChecking } from './checkings';
import { deskOf, giveMark, piecesOf } from './pieces';
import { refit } from './refit';

test('two parts that come later reach each script without marks, and take none from the others', () => {
  const world = makeWorld();
  const exam = addWrittenExam(world);
  const [teacher, other] = world.people.filter(({ isChecker }) => isChecker);
  const checkerIds = [teacher!.id, other!.id];
  const checking = addChecking(world, exam, { isShared: false, checkerIds });
  const desk = deskOf(world, exam, writtenPartOf(world, exam)!);
  const submitted = { status: 'SUBMITTED', submittedAt: 1 } as const;
  const [marked, open] = [1, 2].map((id) => addScript(world, exam, id, submitted));
  const [total] = piecesOf(world, desk, marked!);
  expect(piecesOf(world, desk, open!)).toHaveLength(1);
  giveMark(world, desk, total!, teacher!, { marks: 62, seconds: 1 });

  checking.generalMarks = 40;
  checking.partCheckerIds = { general: [teacher!.id], subjective: [other!.id] };
  refit(world, desk);
  expect(piecesOf(world, desk, open!)).toMatchObject([
    { part: 'general', checkerId: teacher!.id },
    { part: 'subjective', checkerId: other!.id },
  ]);
  // The piece from before the split still takes a mark: 63 replaces 62 as the whole award, and no
  // second part has to be waited for.
  giveMark(world, desk, total!, teacher!, { marks: 63, seconds: 1 });
  expect(marked).toMatchObject({ status: 'PUBLISHED', awardedMarks: 63 });

  // Neither open part is due any more, so both are removed and one whole piece takes their place,
  // without a teacher since the queue is shared.
  checking.generalMarks = null;
  checking.isShared = true;
  refit(world, desk);
  expect(piecesOf(world, desk, open!)).toMatchObject([{ part: 'all', checkerId: null }]);
});
