import type { Person } from '../accounts/people';
import { publishedExam } from '../exams/exams';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { type Asked, signedIn } from '../request';
import type { World } from '../world';
import type { Script } from '../written/scripts';
import { writtenPartOf } from '../written/written_parts';
import { checks } from './checkings';
import { type Desk, deskOf } from './pieces';
import { mayCheck } from './teachers';

/** Who asks; only teachers and administrators get further. */
export function teacher(c: Asked): Person {
  const person = signedIn(c);
  return mayCheck(c.var.world, person) || person.isAdmin
    ? person
    : refuse(403, 'খাতা দেখার অনুমতি নেই।');
}

/** The written exam with this id, where this teacher checks its scripts. */
export function deskAt(world: World, examId: unknown, person: Person): Desk {
  const exam = publishedExam(world, examId);
  const part = writtenPartOf(world, exam) ?? refuse(404, 'এই পরীক্ষায় লিখিত অংশ নেই।');
  const desk = deskOf(world, exam, part);
  return checks(world, desk.checking, person) ? desk : refuse(403, 'এই পরীক্ষার খাতা আপনার ভাগে নেই।');
}

/** The script with this id. One that the student still has is nobody else's business. */
export function scriptAt(
  world: World,
  id: unknown,
  person: Person,
): { script: Script; desk: Desk } {
  const missing = 'খাতাটি পাওয়া যায়নি।';
  const script = recordById(world.scripts, id, missing);
  if (script.status === 'DRAFT') refuse(404, missing);
  return { script, desk: deskAt(world, script.examId, person) };
}
