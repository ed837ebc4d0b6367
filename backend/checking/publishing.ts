import { notice } from '../home/notices';
import type { World } from '../world';
import { isDone, isOpen, pagesOf, type Script } from '../written/scripts';
import { wholeEnd, writtenPartOf } from '../written/written_parts';
import type { Desk } from './pieces';
import { isWaiting } from './progress';

/** Shows the students of all scripts that are checked their marks. Answers how many there were. */
export function publishChecked(world: World, { exam }: Desk): number {
  const checked = world.scripts.filter(
    ({ examId, status }) => examId === exam.id && status === 'CHECKED',
  );
  for (const script of checked) {
    script.status = 'PUBLISHED';
    script.publishedAt = world.now();
    world.notices.push(
      notice(world.notices.length + 1, {
        title: 'খাতা দেখা হয়েছে',
        body: `${exam.title}: নম্বর আর শিক্ষকের দাগ দেওয়া খাতা দেখে নিন।`,
        createdAt: world.now(),
        personId: script.personId,
        writtenExamId: exam.id,
      }),
    );
  }
  return checked.length;
}

/** Does what the exam's rules promise by themselves: results, and once all is checked the merit list. */
export function publishDue(world: World, desk: Desk): void {
  const { exam, part, checking } = desk;
  const isOver = world.now() >= wholeEnd(exam, part);
  if (checking.publishesAtOnce && (isOver || !checking.publishesAfterAll)) {
    publishChecked(world, desk);
  }
  if (!isOver || part.meritSince !== null) return;
  const scripts = world.scripts.filter(({ examId }) => examId === exam.id);
  if (scripts.some(isDone) && !scripts.some((script) => isToCome(world, script))) {
    part.meritSince = world.now();
  }
}

/** It is still to be checked. One without photos when the time is over never is. */
const isToCome = (world: World, script: Script): boolean =>
  isOpen(script)
    ? pagesOf(world, script).length > 0 || (script.reopenedUntil ?? 0) > world.now()
    : isWaiting(world, script);

/** What time alone has brought: nobody has to press anything when an exam is over. */
export function publishInTime(world: World): void {
  for (const checking of world.checkings) {
    const exam = world.exams.find(({ id }) => id === checking.examId);
    const part = exam && writtenPartOf(world, exam);
    if (part) publishDue(world, { exam, part, checking });
  }
}
