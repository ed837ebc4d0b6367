/*
 * Builds the full record of an exam that the administrators' routes send back. Settings are copied
 * from the exam, while its state, course, paper counts and script counts are worked out from the
 * world on each call. Nothing is stored, so the record is as fresh as the moment it was asked for.
 */
import { isFinished } from '../checking/progress';
import { handedIn } from '../checking/queue';
import { momentLabel } from '../labels';
import type { World } from '../world';
import { modeOf, writtenPartOf } from '../written/written_parts';
import { toldTimes } from './exam_times';
import { type Exam, examState } from './exams';
import { peopleIn, sittingsOf } from './sittings';

/**
 * Keyed by the states of examState. A new state needs an entry here, or its status would be
 * undefined.
 */
const STATUS = { DRAFT: 'DRAFT', UPCOMING: 'SCHEDULED', RUNNING: 'OPEN', ARCHIVED: 'CLOSED' };

/** An exam with all its settings, as the console lists and changes it. */
export function examRecord(world: World, exam: Exam) {
  const state = examState(exam, world.now());
  const course = world.courses.find(({ id }) => id === exam.courseId);
  // toISOString throws on an invalid date, so the moments given to it must be real numbers of
  // milliseconds.
  const iso = (at: number) => new Date(at).toISOString();
  // Unset values leave as null: a null resultAt, an endsAt of 0 for the label, an empty syllabus.
  // window_start and window_end appear for live exams alone, so a reader must expect them to be
  // absent.
  return {
    id: exam.id,
    title: exam.title,
    exam_track_id: exam.trackId,
    course_id: course?.id ?? null,
    course: course ? { id: course.id, title: course.title } : null,
    course_title: course?.title ?? null,
    syllabus_part_ids: exam.syllabusPartIds,
    syllabus: exam.syllabus || null,
    exam_type: exam.type,
    duration_mins: exam.durationMins,
    negative_mark: exam.negativeMark,
    pass_percent: exam.passPercent,
    cut_mark: exam.cutMark,
    max_attempts: exam.maxAttempts,
    allow_retake: exam.allowsRetake,
    bot_count: exam.botCount,
    result_at: exam.resultAt === null ? null : iso(exam.resultAt),
    is_premium: exam.isPremium,
    is_visible: exam.isVisible,
    solutions_public: exam.solutionsPublic,
    ...toldTimes(exam),
    window_end_label: exam.endsAt === 0 ? null : momentLabel(exam.endsAt),
    status: STATUS[state],
    archived_at: state === 'ARCHIVED' ? iso(exam.endsAt) : null,
    is_live: exam.isLive,
    ...(exam.isLive && { window_start: iso(exam.startsAt), window_end: iso(exam.endsAt) }),
    ...contentOf(world, exam),
    access_mode: exam.accessMode,
    preset_mobiles: exam.presetMobiles,
  };
}

/** What is asked in it, and how many have handed something in. */
function contentOf(world: World, exam: Exam) {
  const ofExam = ({ examId }: { examId: number }) => examId === exam.id;
  // Practice and papers still open do not count as handed in.
  const papers = sittingsOf(world, exam).filter(
    ({ isPractice, submittedAt }) => !isPractice && submittedAt !== null,
  );
  // attempts_count goes through peopleIn instead of taking the number of papers. An exam without a
  // written part reports 0 written questions.
  return {
    mode: modeOf(world, exam),
    questions_count: exam.questionIds.length,
    written_questions_count: world.writtenParts.find(ofExam)?.questions.length ?? 0,
    attempts_count: peopleIn(papers),
    ...scriptCounts(world, exam),
  };
}

/** What a teacher has sent back is still to be marked. */
function scriptCounts(world: World, exam: Exam) {
  const part = writtenPartOf(world, exam);
  // Without a written part there are no scripts to look for, and all three counts are 0.
  const scripts = part ? handedIn(world, { exam, part }) : [];
  // Pending and published rest on different tests, isFinished and the status, so neither can be
  // worked out by subtracting the other from the total.
  return {
    written_submitted_count: scripts.length,
    written_pending_count: scripts.filter((script) => !isFinished(world, script)).length,
    written_published_count: scripts.filter(({ status }) => status === 'PUBLISHED').length,
  };
}
