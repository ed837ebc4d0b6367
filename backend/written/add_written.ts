/*
 * Puts written exams, their paper files and students' scripts into a world, with defaults for
 * whatever the caller leaves out. An exam comes first, then its written part, files and scripts,
 * which refer to it by id. File contents go through `keepFile`, and the records hold just the id
 * it gives back.
 */
import { addExam, type Exam } from '../exams/exams';
import { add } from '../records';
import type { World } from '../world';
import { handwrittenPage, PAGE_SIZE } from './drawings';
import { keepFile } from './kept_files';
import type { Script, ScriptPage } from './scripts';
import {
  fullMarks,
  type PaperFile,
  WHOLE_PAPER,
  type WrittenPart,
  type WrittenQuestion,
} from './written_parts';

/**
 * The ids are left to `addWrittenPart`, and a question may be given in part, as the missing fields
 * are filled in there.
 */
type OwnPart = Partial<Omit<WrittenPart, 'id' | 'examId' | 'questions'>> & {
  questions?: Partial<WrittenQuestion>[];
};

/** Adds what is written in an exam: the whole script of one paper, unless told otherwise. */
export function addWrittenPart(
  world: World,
  exam: Exam,
  { questions = [{ prompt: WHOLE_PAPER, marks: 100 }], ...part }: OwnPart = {},
): void {
  // Question ids run on across the parts of all exams: if the highest is 7, three new questions
  // get 8, 9 and 10. The 0 covers a world without any, where `Math.max` would give -Infinity.
  const first = Math.max(0, ...world.writtenParts.flatMap((p) => p.questions.map(({ id }) => id)));
  const asked = questions.map((question, index) => ({
    id: first + index + 1,
    prompt: '',
    marks: 10,
    wordTarget: null,
    maxPages: 4,
    ...question,
  }));
  // `part` is spread last, so a given value wins over the default, even a null such as `graceMins:
  // null`.
  add<WrittenPart>(world.writtenParts, {
    examId: exam.id,
    mode: exam.questionIds.length > 0 ? 'MIXED' : 'WRITTEN',
    questions: asked,
    takesWhole: true,
    maxPages: 12,
    totalMarks: fullMarks(asked),
    graceMins: 15,
    personalClock: true,
    uploadDeadline: null,
    checkingDeadline: null,
    meritSince: null,
    ...part,
  });
}

/** Adds an exam of an hour that runs now and is only written. */
export function addWrittenExam(
  world: World,
  exam: Partial<Omit<Exam, 'id'>> = {},
  part: OwnPart = {},
): Exam {
  // Other fields, such as the start and end, are left to `addExam` unless the caller gives them.
  const own = { title: 'লিখিত মডেল টেস্ট', trackId: 4, parts: [], durationMins: 60, ...exam };
  const added = addExam(world, own);
  addWrittenPart(world, added, part);
  return added;
}

export function addPaperFile(
  world: World,
  exam: Exam,
  file: { bytes: Uint8Array<ArrayBuffer>; kind?: PaperFile['kind']; role?: PaperFile['role'] },
): void {
  const { bytes, kind = 'image', role = 'PAPER' } = file;
  const type = kind === 'pdf' ? 'application/pdf' : 'image/svg+xml';
  // A PDF with the role PAPER becomes question-paper.pdf; an image with the role ANSWER becomes
  // model-answers.svg.
  const name = `${role === 'PAPER' ? 'question-paper' : 'model-answers'}.${kind === 'pdf' ? 'pdf' : 'svg'}`;
  const fileId = keepFile(world, type, bytes).id;
  add<PaperFile>(world.paperFiles, { examId: exam.id, role, kind, name, fileId });
}

/** What somebody has written, with as many pages of the whole script as `pages` says. */
export function addScript(
  world: World,
  exam: Exam,
  personId: number,
  { pages = 0, ...own }: Partial<Omit<Script, 'id'>> & { pages?: number } = {},
): Script {
  // A script given as PUBLISHED gets the present time as `publishedAt`, unless the caller names
  // another.
  const script = add<Script>(world.scripts, {
    examId: exam.id,
    personId,
    status: 'DRAFT',
    startedAt: exam.startsAt,
    endsAt: null,
    submittedAt: null,
    submittedBy: 'HAND',
    reopenedUntil: null,
    returnedReason: '',
    awardedMarks: null,
    publishedAt: own.status === 'PUBLISHED' ? world.now() : null,
    ...own,
  });
  // Pages point to the script by id, so it has to be added first.
  addPages(world, script, pages);
  return script;
}

/** Adds `count` more pages of the whole script. */
export function addPages(world: World, script: Script, count: number): void {
  for (let index = 0; index < count; index++) {
    // Counts the pages of every script, so with 6 in the world the next drawing is made with 7. It
    // must be read before `add` lengthens the list.
    const drawing = handwrittenPage(world.scriptPages.length + 1);
    add<ScriptPage>(world.scriptPages, {
      scriptId: script.id,
      questionId: null,
      fileId: keepFile(world, 'image/svg+xml', drawing).id,
      ...PAGE_SIZE,
      qualityFlag: null,
      annotations: null,
      inkBy: [],
    });
  }
}
