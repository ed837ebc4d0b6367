/*
 * Turns exams, written parts and scripts into the replies that students and lists receive. It
 * changes nothing itself: times come from timesOf and the rules of the written part, pages from
 * pagesOf, and the current moment from world.now. What is shown depends on three things: whether
 * the student has started or handed in, whether time is over for everybody, and whether the script
 * is PUBLISHED. Marks wait for that status, and places also for the part's meritSince.
 */
import type { Person } from '../accounts/people';
import { type Exam, examState } from '../exams/exams';
import { momentLabel } from '../labels';
import { refuse } from '../refusal';
import type { Asked } from '../request';
import type { World } from '../world';
import { fileUrl } from './kept_files';
import {
  isOpen,
  lockedReason,
  pagesOf,
  type Script,
  type ScriptPage,
  scriptOf,
  timesOf,
} from './scripts';
import {
  graceOf,
  hasOwnClock,
  lastStart,
  type PaperFile,
  type WrittenPart,
  wholeEnd,
  writtenPartOf,
} from './written_parts';

/** All that the student's page of a written exam shows. */
export function writtenReply(c: Asked, exam: Exam, part: WrittenPart, person: Person) {
  const { world } = c.var;
  const now = world.now();
  const script = scriptOf(world, exam, part, person);
  // The script may still be undefined; timesOf then gives the times for somebody without one.
  const { endsAt, uploadUntil } = timesOf(exam, part, script);
  // Over for everybody, unlike closed below, which goes by this student's own uploadUntil. Only
  // this one opens the answer key.
  const isOver = now >= wholeEnd(exam, part);
  const paper = paperFiles(c, exam, 'PAPER');
  // Once the last start has passed, nobody is asked to start any more, even without a script.
  const needsStart = !script && now < lastStart(exam, part);
  // Hidden from the end of one's own writing, or from handing in, until all are done. With an exam
  // ending at 12:00, 10 minutes of grace and no fixed deadline, a student whose time ended at
  // 11:30 sees the paper again at 12:10. The questions do not go by this, only by needsStart.
  const isHidden = !isOver && (now >= endsAt || (script !== undefined && !isOpen(script)));
  const pages = script ? pageReplies(c, script) : [];
  // Pages are numbered before they are sorted out by question, so page_no counts through the whole
  // script: one question may hold pages 1 and 3. Null picks the pages that belong to no question.
  const ofQuestion = (id: number | null) =>
    pages.filter(({ question_id }) => question_id === id).map(({ question_id, ...page }) => page);
  return {
    event: {
      title: exam.title,
      needs_start: needsStart,
      paper_hidden: isHidden && paper.length > 0,
      closed: now >= uploadUntil,
      ends_at: new Date(endsAt).toISOString(),
      upload_deadline: new Date(uploadUntil).toISOString(),
      upload_deadline_label: momentLabel(uploadUntil),
      grace_mins: graceOf(exam, part),
      server_now: new Date(now).toISOString(),
      personal_clock: hasOwnClock(exam, part),
      total_marks: part.totalMarks,
      duration_mins: exam.durationMins,
    },
    // Who has not started may not read them yet.
    questions: needsStart
      ? []
      : part.questions.map((question, index) => ({
          id: question.id,
          order: index + 1,
          prompt: question.prompt,
          marks: question.marks,
          word_target: question.wordTarget,
          max_pages: question.maxPages,
          pages: ofQuestion(question.id),
        })),
    paper: needsStart || isHidden ? [] : paper,
    general_pages: ofQuestion(null),
    general_max_pages: part.takesWhole ? part.maxPages : null,
    submission: script && {
      can_upload: isOpen(script),
      pages_count: pages.length,
      status: script.status,
      published: script.status === 'PUBLISHED',
      returned_reason: script.returnedReason,
    },
    answer_key: isOver ? { files: paperFiles(c, exam, 'ANSWER') } : null,
  };
}

/**
 * Numbered after filtering, so paper and answer key each count from 1. A pdf has no picture to
 * show small, hence the null.
 */
export const paperFiles = (c: Asked, exam: Exam, role: PaperFile['role']) =>
  c.var.world.paperFiles
    .filter((file) => file.examId === exam.id && file.role === role)
    .map(({ id, kind, name, fileId }, index) => ({
      id,
      kind,
      name,
      url: fileUrl(c, fileId),
      thumb_url: kind === 'pdf' ? null : fileUrl(c, fileId),
      page_no: index + 1,
    }));

/**
 * page_no is the place in the row that pagesOf returns. Taking a page away moves the later ones
 * up, so use id to name a page.
 */
const pageReplies = (c: Asked, script: Script) =>
  pagesOf(c.var.world, script).map(({ id, questionId, fileId, qualityFlag }, index) => ({
    id,
    question_id: questionId,
    page_no: index + 1,
    url: fileUrl(c, fileId),
    thumb_url: fileUrl(c, fileId),
    quality_flag: qualityFlag,
  }));

/** The exam in the student's list of written exams. */
export function writtenRow(world: World, exam: Exam, part: WrittenPart, person: Person) {
  const script = scriptOf(world, exam, part, person);
  const { uploadUntil } = timesOf(exam, part, script);
  // The status is told as soon as there is a script, but marks stay null until it is PUBLISHED.
  return {
    id: exam.id,
    title: exam.title,
    status: script?.status ?? null,
    published: script?.status === 'PUBLISHED',
    closed: world.now() >= uploadUntil,
    locked_reason: lockedReason(world, exam, person),
    total_marks: part.totalMarks,
    duration_mins: exam.durationMins,
    upload_deadline_label: momentLabel(uploadUntil),
    marks: script?.status === 'PUBLISHED' ? marksReply(part, script) : null,
  };
}

/**
 * Does not look at the status itself: both callers make sure first that the script is PUBLISHED.
 */
const marksReply = (part: WrittenPart, script: Script) => ({
  awarded_marks: script.awardedMarks,
  total_marks: part.totalMarks,
});

/** The scripts whose marks are out, the best first. */
const rankedScripts = (world: World, exam: Exam): Script[] =>
  world.scripts
    .filter(({ examId, status }) => examId === exam.id && status === 'PUBLISHED')
    .toSorted((a, b) => (b.awardedMarks ?? 0) - (a.awardedMarks ?? 0));

/**
 * Serves both as the note beside a result without a place and as the refusal of the merit list.
 */
const PLACES_WAIT = 'সব খাতা দেখা শেষ হলে মেধাতালিকায় আপনার অবস্থান জানা যাবে।';

/** Marks, place and the pages with the teacher's ink. */
export function resultReply(c: Asked, exam: Exam, part: WrittenPart, script: Script | undefined) {
  // Catches a missing script as well, so below this line there is one.
  if (script?.status !== 'PUBLISHED') return { published: false };
  const { world } = c.var;
  // Holds the same script objects as the world, so indexOf finds this one by identity. Equal marks
  // do not share a place: 80, 80 and 70 rank 1, 2 and 3, the equal ones in the order of
  // world.scripts.
  const ranked = rankedScripts(world, exam);
  return {
    published: true,
    marks: marksReply(part, script),
    merit: part.meritSince
      ? { rank: ranked.indexOf(script) + 1, ranked: ranked.length }
      : { rank: null, ranked: 0, note: PLACES_WAIT },
    pages: markedPages(c, pagesOf(world, script)),
  };
}

/** Pages with the teachers' ink. */
export const markedPages = (c: Asked, pages: ScriptPage[]) =>
  pages.map(({ id, fileId, width, height, annotations, inkBy }, index) => ({
    id,
    page_no: index + 1,
    url: fileUrl(c, fileId),
    thumb_url: fileUrl(c, fileId),
    width,
    height,
    annotations,
    ink_by: inkBy,
  }));

/** The merit list of a written exam, as that of any other. Nobody reads it before it is out. */
export function writtenStandings(world: World, exam: Exam, part: WrittenPart) {
  // Checked before anything is ranked, so no name or score leaves while the list is closed.
  if (part.meritSince === null) refuse(403, PLACES_WAIT);
  return rankedScripts(world, exam).map((script, index) => ({
    rank: index + 1,
    name: world.people.find(({ id }) => id === script.personId)?.name,
    student_id: String(script.personId),
    is_admin: false,
    score: script.awardedMarks,
    total_marks: part.totalMarks,
  }));
}

/** The written exams among somebody's past attempts. */
export const writtenAttempts = (world: World, person: Person) =>
  world.scripts.flatMap((script) => {
    const exam = world.exams.find(({ id }) => id === script.examId);
    const part = exam && writtenPartOf(world, exam);
    // Skips other people's scripts, those not handed in yet, and those whose exam is gone or whose
    // written part is switched off.
    if (!exam || !part || script.personId !== person.id || script.submittedAt === null) return [];
    const entry = {
      title: exam.title,
      kind: 'WRITTEN',
      type: 'EXAM',
      exam_event_id: exam.id,
      submitted_at: new Date(script.submittedAt).toISOString(),
    };
    // Until publication the entry carries a note in place of score and rank.
    if (script.status !== 'PUBLISHED') return { ...entry, result_note: 'শিক্ষক খাতা দেখছেন' };
    const rank = rankedScripts(world, exam).indexOf(script) + 1;
    // Spreading a null meritSince adds nothing, so rank is left out altogether while the merit
    // list is closed.
    return {
      ...entry,
      score: script.awardedMarks,
      total_marks: part.totalMarks,
      ...(part.meritSince && { rank }),
    };
  });

/** What the exam lists say of a written exam, beside what they say of every exam. */
export function writtenFacts(world: World, exam: Exam, part: WrittenPart, person: Person) {
  const script = scriptOf(world, exam, part, person);
  // A script still being written does not count as an attempt.
  const isHandedIn = script !== undefined && !isOpen(script);
  // Goes by the exam's own state for written_closed, not by the time for photos. A score and a
  // note exclude each other: PUBLISHED gives the score, any other script that is in gives the
  // note.
  return {
    attempted: isHandedIn,
    my_attempted: isHandedIn,
    can_retake: false,
    can_practice: false,
    written_closed: examState(exam, world.now()) === 'ARCHIVED',
    ...(script?.status === 'PUBLISHED' && { my_score: script.awardedMarks }),
    ...(isHandedIn && script.status !== 'PUBLISHED' && { result_note: 'শিক্ষক খাতা দেখছেন' }),
  };
}
