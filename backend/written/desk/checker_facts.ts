import { checkersOf, fullMarksOf, PART_LABELS } from '../../checking/checkings';
import { type Desk, isOpenPiece, type Piece, piecesOf, poolOf } from '../../checking/pieces';
import { handedIn } from '../../checking/queue';
import { nameOf } from '../../checking/script_log';
import { mayCheck, teacherOf } from '../../checking/teachers';
import type { World } from '../../world';

/** Everybody who may be chosen to check scripts. */
export const teacherFacts = (world: World) =>
  world.people
    .filter((person) => mayCheck(world, person))
    .map(({ id, name, mobile, isAdmin }) => ({ id, name, mobile, is_admin: isAdmin }));

/** The pieces of all scripts that were handed in. */
const piecesIn = (world: World, desk: Desk): Piece[] =>
  handedIn(world, desk).flatMap((script) => piecesOf(world, desk, script));

const scriptsOf = (pieces: Piece[]): number => new Set(pieces.map(({ scriptId }) => scriptId)).size;

/** Marks were given to parts of scripts: what the parts are worth must stand from then on. */
export const isMarkedInParts = (world: World, desk: Desk): boolean =>
  piecesIn(world, desk).some((piece) => piece.part !== 'all' && !isOpenPiece(piece));

/** The two parts in which scripts are checked, by a teacher each. */
export function partFacts(world: World, desk: Desk) {
  const { part, checking } = desk;
  const pieces = piecesIn(world, desk);
  const second = pieces.filter(({ round }) => round === 2);
  const inParts = pieces.filter(({ part, round }) => part !== 'all' && round === 1);
  return {
    enabled: checking.generalMarks !== null,
    locked: isMarkedInParts(world, desk),
    full: part.totalMarks,
    general_marks: checking.generalMarks,
    parts: (['general', 'subjective'] as const).map((key) => {
      const own = inParts.filter((piece) => piece.part === key);
      const pool = poolOf(world, checking, key);
      // What nobody has by name waits for each of those who may take it.
      const waitsFor = ({ checkerId }: Piece, id: number) =>
        checkerId === null ? pool.includes(id) : checkerId === id;
      return {
        key,
        label: PART_LABELS[key],
        marks: fullMarksOf(checking, part, key),
        checker_ids: checking.partCheckerIds[key],
        total: own.length,
        done: own.filter((piece) => !isOpenPiece(piece)).length,
        people: namesIn(own).map((id) => ({
          name: nameOf(world, id),
          pending: own.filter((piece) => isOpenPiece(piece) && waitsFor(piece, id)).length,
        })),
      };
    }),
    recheck: {
      total: scriptsOf(second),
      pending: scriptsOf(second.filter(isOpenPiece)),
    },
  };
}

const namesIn = (pieces: Piece[]): number[] => [
  ...new Set(pieces.flatMap(({ checkerId }) => checkerId ?? [])),
];

const isTaken = (piece: Piece): boolean => piece.checkerId !== null || !isOpenPiece(piece);

/** Which teachers get the exam's scripts, and what each of them has. */
export function assignFacts(world: World, desk: Desk) {
  const { exam, checking } = desk;
  const course = world.courses.find(({ id }) => id === exam.courseId);
  const ofCourse = world.people.filter(
    (person) =>
      course && mayCheck(world, person) && teacherOf(world, person).courseIds.includes(course.id),
  );
  const pool = checkersOf(world, checking).map(({ id }) => id);
  // Whoever has a second look is asked apart.
  const pieces = piecesIn(world, desk).filter(({ round }) => round === 1);
  const people = [...new Set([...pool, ...namesIn(pieces)])].map((id) => {
    const own = pieces.filter(({ checkerId }) => checkerId === id);
    const pending = scriptsOf(own.filter(isOpenPiece));
    return {
      id,
      name: nameOf(world, id),
      scripts: scriptsOf(own),
      pending,
      done: scriptsOf(own) - pending,
      in_pool: pool.includes(id),
    };
  });
  const ofParts = checking.generalMarks === null ? [] : Object.values(checking.partCheckerIds);
  const chosenParts = ofParts.filter((ids) => ids.length > 0).length;
  // A part without a teacher of its own goes to the course's, where it has some.
  const areChosen = chosenParts > 0 && (ofCourse.length === 0 || chosenParts === ofParts.length);
  const sources = {
    question: checking.questionCheckers.length > 0,
    exam: checking.checkerIds.length > 0 || areChosen,
    course: ofCourse.length > 0,
    none: true,
  };
  return {
    source: Object.entries(sources).find(([, applies]) => applies)![0],
    shared: checking.isShared,
    ...(course && { course: { id: course.id, title: course.title } }),
    people,
    pool,
    unassigned: scriptsOf(pieces) - scriptsOf(pieces.filter(isTaken)),
    exam_checker_ids: checking.checkerIds,
    course_checker_ids: ofCourse.map(({ id }) => id),
  };
}
