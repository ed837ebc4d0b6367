/*
 * Turns an exam into what its takers see. The public facts come first, and the reply for a
 * signed-in person spreads them and adds that person's own attempts, score and access. Scores are
 * marked afresh from the last paper handed in, and are held back until the exam's result time, a
 * rule that other result pages use from here too. Rows of a merit list are shaped here as well.
 */
import type { Person } from '../accounts/people';
import { shownParts } from '../courses/course_reply';
import { isUnlocked } from '../courses/courses';
import { namedParts } from '../courses/syllabus_desk';
import { dayOf, momentLabel, spanLabel } from '../labels';
import type { World } from '../world';
import { isWrittenOnly, writtenPartOf } from '../written/written_parts';
import { writtenFacts } from '../written/written_reply';
import { attemptsOf, lastHandedIn, triesIn, triesLeft } from './attempts';
import { type Exam, examState, questionsOf } from './exams';
import { markPaper, sumUp } from './marks';
import type { Place } from './standings';

/** What everybody may know of an exam before taking it. */
export function examFacts(world: World, exam: Exam) {
  const now = world.now();
  const state = examState(exam, now);
  // The moment the countdown runs to: the start for an upcoming exam, otherwise the end. At 10:00
  // an exam starting at 10:30 shows 30 minutes. Once that moment has passed the countdown is left
  // out.
  const next = state === 'UPCOMING' ? exam.startsAt : exam.endsAt;
  const isWritten = isWrittenOnly(world, exam);
  // A written-only exam gets 0, which makes total_marks below fall through to the written part's
  // total. Otherwise each question is one mark.
  const ticked = isWritten ? 0 : exam.questionIds.length;
  return {
    id: exam.id,
    title: exam.title,
    state,
    starts_label: momentLabel(exam.startsAt),
    closes_label: momentLabel(exam.endsAt),
    ...(!exam.isDraft && next > now && { countdown: spanLabel(next - now) }),
    questions_count: ticked,
    total_marks: ticked || writtenPartOf(world, exam)?.totalMarks,
    duration_mins: exam.durationMins,
    negative_mark: exam.negativeMark,
    max_attempts: triesIn(exam),
    written_only: isWritten,
    syllabus: exam.syllabus,
    syllabus_parts: syllabusParts(world, exam),
  };
}

/** What it names of its course's syllabus; else the subjects of the paper, each with its topics. */
function syllabusParts(world: World, exam: Exam) {
  // Ids that no longer match a part of the course drop out here. If none is left, the list is
  // built from the questions.
  const named = shownParts(
    namedParts(world, exam.courseId).filter(({ id }) => exam.syllabusPartIds.includes(id)),
  );
  if (named.length > 0) return named;
  // The set keeps a topic from appearing once per question. Topics follow the world's order, and
  // topics Algebra and Geometry of one subject become a single row with "Algebra, Geometry".
  const topicIds = new Set(questionsOf(world, exam).map(({ topicId }) => topicId));
  const topics = world.topics.filter(({ id }) => topicIds.has(id));
  return [...new Set(topics.map(({ subject }) => subject))].map((subject) => ({
    title: subject,
    details: topics
      .filter((topic) => topic.subject === subject)
      .map(({ name }) => name)
      .join(', '),
  }));
}

/**
 * Without a result time nothing is hidden. At the very moment of resultAt the result is already
 * open.
 */
export const isResultHidden = (world: World, { resultAt }: Exam) =>
  resultAt !== null && world.now() < resultAt;

/**
 * Callers ask isResultHidden first, which is false for a null resultAt, so the 0 is not reached
 * through them.
 */
export const resultNote = ({ resultAt }: Exam) => `ফল প্রকাশ হবে ${momentLabel(resultAt ?? 0)}।`;

/** An exam in the lists of somebody who is signed in. */
export function examReply(world: World, exam: Exam, person: Person) {
  // Attempts belong to a person or a guest; the null says which of the two is meant.
  const taker = { personId: person.id, guestId: null };
  const facts = examFacts(world, exam);
  // Kept apart from `attempted`, which looks at the newest attempt. Somebody who handed in one
  // paper and has a second one open gets my_attempted true but attempted false.
  const last = lastHandedIn(world, exam, taker);
  const isHidden = isResultHidden(world, exam);
  // False or undefined unless the exam is written only and has its part, and then the last spread
  // adds nothing.
  const written = isWrittenOnly(world, exam) && writtenPartOf(world, exam);
  return {
    ...facts,
    track_id: exam.trackId,
    ...(exam.courseId !== null && {
      course_id: exam.courseId,
      unlocked: isUnlocked(world, exam, person),
    }),
    exam_type: exam.type,
    is_today: facts.state === 'RUNNING' || dayOf(exam.startsAt) === dayOf(world.now()),
    is_premium: exam.isPremium,
    // An attempt that is still open is taken up again, not looked at.
    attempted: attemptsOf(world, exam, taker).at(-1)?.submittedAt != null,
    can_retake: facts.state === 'RUNNING' && triesLeft(world, exam, taker) > 0,
    can_practice: facts.state === 'ARCHIVED',
    my_attempted: last !== undefined,
    ...(last &&
      (isHidden
        ? { result_note: resultNote(exam) }
        : { my_score: sumUp(exam, markPaper(world, exam, last)).score })),
    ...(written && writtenFacts(world, exam, written, person)),
  };
}

/** A row of a merit list. */
export function placeReply(
  world: World,
  { attempt, score, isAdmin, botName }: Place,
  index: number,
) {
  // One of these two lookups is expected to find the taker; a bot's name goes before both.
  const person = world.people.find(({ id }) => id === attempt.personId);
  const guest = world.guests.find(({ id }) => id === attempt.guestId);
  // The rank is the place in the list, so equal scores still get different numbers. The caller
  // must pass the list already sorted.
  return {
    rank: index + 1,
    name: botName ?? person?.name ?? `${guest?.name} (গেস্ট)`,
    ...(person && { student_id: String(person.id) }),
    is_admin: isAdmin,
    score,
  };
}
