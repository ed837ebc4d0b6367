import type { Person } from '../accounts/people';
import { drop } from '../records';
import type { World } from '../world';

/** What the service keeps of a teacher besides the account, under its id. */
export interface Teacher {
  id: number;
  /** The teacher gets the scripts of every written exam of these. */
  courseIds: number[];
  /** They check nothing for a while, and their courses and exams wait for them. */
  block: { reason: string | null } | null;
  /** What a script earns them, in taka. */
  rate: number;
}

export function teacherOf(world: World, { id }: Person): Teacher {
  const known = world.teachers.find((teacher) => teacher.id === id);
  if (known) return known;
  const teacher = { id, courseIds: [], block: null, rate: 0 };
  world.teachers.push(teacher);
  return teacher;
}

export const mayCheck = (world: World, person: Person): boolean =>
  person.isChecker && teacherOf(world, person).block === null;

/** What the teacher has open is free for the others. */
export const giveBackAll = (world: World, { id }: Person): void =>
  drop(world.holds, ({ personId }) => personId === id);

/** Makes a student of a teacher. The marks they have given stay; what was theirs alone is anybody's. */
export function dismissTeacher(world: World, person: Person): void {
  const { id } = person;
  person.isChecker = false;
  drop(world.teachers, (teacher) => teacher.id === id);
  giveBackAll(world, person);
  for (const checking of world.checkings) {
    for (const ids of [checking.checkerIds, ...Object.values(checking.partCheckerIds)]) {
      drop(ids, (checkerId) => checkerId === id);
    }
    drop(checking.questionCheckers, ({ checkerId }) => checkerId === id);
    if (checking.secondCheckerId === id) checking.secondCheckerId = null;
  }
  for (const piece of world.pieces) {
    if (piece.checkerId === id && piece.marks === null) piece.checkerId = null;
  }
}
