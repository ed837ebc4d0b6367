import { bn } from '../../src/util/digits';
import { type Question, topicOf } from '../questions/questions';
import { refuseField } from '../refusal';
import type { World } from '../world';
import type { Exam, PaperPart } from './exams';

/**
 * Puts a question at the end of its subject's part; false when the paper has it already. What was only
 * written so far has questions to tick from now on, too.
 */
export function attach(world: World, exam: Exam, question: Question): boolean {
  if (exam.questionIds.includes(question.id)) return false;
  const part = partFor(exam, topicOf(world, question)?.subject ?? '');
  exam.questionIds.splice(endOf(exam, part), 0, question.id);
  part.count += 1;
  const written = world.writtenParts.find(({ examId }) => examId === exam.id);
  if (written?.mode === 'WRITTEN') written.mode = 'MIXED';
  return true;
}

/** A section has a time of its own, so a sectional exam gets no new one by the way. */
function partFor(exam: Exam, subject: string): PaperPart {
  const own = exam.parts.findLast((part) => part.subject === subject);
  const last = exam.parts.at(-1);
  if (own ?? (exam.isSectional && last)) return (own ?? last)!;
  const added = { subject, count: 0 };
  exam.parts.push(added);
  return added;
}

const endOf = ({ parts }: Exam, part: PaperPart): number =>
  parts.slice(0, parts.indexOf(part) + 1).reduce((sum, { count }) => sum + count, 0);

/** Takes a question out of a paper; false when it is not in it. */
export function detach(exam: Exam, questionId: number): boolean {
  const at = exam.questionIds.indexOf(questionId);
  if (at < 0) return false;
  const part = exam.parts.find((part) => at < endOf(exam, part));
  exam.questionIds.splice(at, 1);
  if (part) part.count -= 1;
  return true;
}

/**
 * The parts of a paper that takes `minutes`: those of a sectional one share them as they did before, and
 * each keeps one at least.
 */
export function partsWithin({ parts, isSectional, durationMins }: Exam, minutes: number) {
  const before = parts.reduce((sum, part) => sum + (part.durationMins ?? 0), 0);
  if (!isSectional || minutes === durationMins || before === 0) return parts;
  if (minutes < parts.length) {
    refuseField(
      'duration_mins',
      `${bn(parts.length)}টি অংশের জন্য অন্তত ${bn(parts.length)} মিনিট দিন।`,
    );
  }
  let [given, passed] = [0, 0];
  return parts.map((part, index) => {
    passed += part.durationMins ?? 0;
    const others = parts.length - index - 1;
    const end = Math.round((minutes * passed) / before);
    const own = Math.min(Math.max(1, end - given), minutes - given - others);
    given += own;
    return { ...part, durationMins: own };
  });
}
