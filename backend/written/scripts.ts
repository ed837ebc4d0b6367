import type { Person } from '../accounts/people';
import { noPlaceReason } from '../exams/entry';
import { type Exam, examState } from '../exams/exams';
import { MINUTE, momentLabel } from '../labels';
import { add, drop } from '../records';
import { refuse } from '../refusal';
import type { World } from '../world';
import { keepFile } from './kept_files';
import { pictureIn } from './picture_in';
import { hasOwnClock, lastStart, uploadEnd, type WrittenPart } from './written_parts';

type ScriptStatus =
  'DRAFT' | 'SUBMITTED' | 'READING' | 'READY' | 'CHECKING' | 'CHECKED' | 'PUBLISHED' | 'RETURNED';

/** What one student hands in for one exam. It begins when the student starts. */
export interface Script {
  id: number;
  examId: number;
  personId: number;
  status: ScriptStatus;
  startedAt: number;
  /** When its student stops writing, where somebody has given them time; else the exam's rules say it. */
  endsAt: number | null;
  submittedAt: number | null;
  /** Who handed it in: the student, or the clock. */
  submittedBy: 'HAND' | 'TIME';
  /** Of a script that the teacher sent back: until then other photos are taken. */
  reopenedUntil: number | null;
  returnedReason: string;
  awardedMarks: number | null;
  /** Since when its student may see the marks. */
  publishedAt: number | null;
}

export type QualityFlag = 'BLUR' | 'DARK' | 'TINY';

/** One photographed page. Pages stand in the order in which they came. */
export interface ScriptPage {
  id: number;
  scriptId: number;
  /** Nothing for a page of the whole script. */
  questionId: number | null;
  fileId: number;
  width: number;
  height: number;
  qualityFlag: QualityFlag | null;
  /** The teacher's ink, as the client drew it. */
  annotations: { v: 1; strokes: unknown[]; texts?: unknown[] } | null;
  inkBy: number[];
}

export const pagesOf = (world: World, script: Script): ScriptPage[] =>
  world.scriptPages.filter(({ scriptId }) => scriptId === script.id);

/** When this student stops writing, and until when photos are taken. */
export function timesOf(exam: Exam, part: WrittenPart, script: Script | undefined) {
  const ownEnd = script ? script.startedAt + exam.durationMins * MINUTE : exam.endsAt;
  const ruledEnd = hasOwnClock(exam, part) ? Math.min(ownEnd, exam.endsAt) : exam.endsAt;
  const endsAt = script?.endsAt ?? ruledEnd;
  return { endsAt, uploadUntil: script?.reopenedUntil ?? uploadEnd(exam, part, endsAt) };
}

export const isOpen = ({ status }: Script): boolean => status === 'DRAFT' || status === 'RETURNED';

/** All its marks are there. */
export const isDone = ({ status }: Script): boolean =>
  status === 'CHECKED' || status === 'PUBLISHED';

/** All scripts of an exam as they stand now: what has pages when the time is over hands itself in. */
export function scriptsIn(world: World, exam: Exam, part: WrittenPart): Script[] {
  const scripts = world.scripts.filter(({ examId }) => examId === exam.id);
  for (const script of scripts.filter(isOpen)) {
    const { uploadUntil } = timesOf(exam, part, script);
    if (world.now() < uploadUntil || pagesOf(world, script).length === 0) continue;
    Object.assign(script, { status: 'SUBMITTED', submittedAt: uploadUntil, submittedBy: 'TIME' });
  }
  return scripts;
}

export const scriptOf = (world: World, exam: Exam, part: WrittenPart, person: Person) =>
  scriptsIn(world, exam, part).find(({ personId }) => personId === person.id);

/** Why this student can't even look at the exam. */
export function lockedReason(world: World, exam: Exam, person: Person): string | null {
  if (examState(exam, world.now()) === 'UPCOMING') {
    return `পরীক্ষা শুরু হবে ${momentLabel(exam.startsAt)}।`;
  }
  if (exam.isPremium && !person.isPremium) return 'পরীক্ষাটি শুধু প্রিমিয়াম সদস্যদের জন্য।';
  return noPlaceReason(exam, person);
}

/** Starting again changes nothing. */
export function startScript(world: World, exam: Exam, part: WrittenPart, person: Person): void {
  if (scriptOf(world, exam, part, person)) return;
  if (world.now() >= lastStart(exam, part)) refuse(403, 'পরীক্ষার সময় শেষ।');
  add<Script>(world.scripts, {
    examId: exam.id,
    personId: person.id,
    status: 'DRAFT',
    startedAt: world.now(),
    endsAt: null,
    submittedAt: null,
    submittedBy: 'HAND',
    reopenedUntil: null,
    returnedReason: '',
    awardedMarks: null,
    publishedAt: null,
  });
}

/** The script while pages may come and go. */
export function openScript(world: World, exam: Exam, part: WrittenPart, person: Person): Script {
  const script = scriptOf(world, exam, part, person) ?? refuse(403, 'আগে পরীক্ষাটি শুরু করুন।');
  if (!isOpen(script)) refuse(409, 'খাতা জমা হয়ে গেছে — আর ছবি যোগ বা বাদ দেওয়া যাবে না।');
  if (world.now() >= timesOf(exam, part, script).uploadUntil) refuse(403, 'খাতা জমার সময় শেষ।');
  return script;
}

/** Shorter than this no handwriting can be read. */
const SHORT_SIDE = 600;

export function addPage(
  world: World,
  part: WrittenPart,
  script: Script,
  { questionId, photo }: { questionId: unknown; photo: Uint8Array<ArrayBuffer> },
): ScriptPage {
  const question = part.questions.find(({ id }) => String(id) === String(questionId));
  if (questionId != null && !question) refuse(422, 'প্রশ্নটি পাওয়া যায়নি।');
  if (!question && !part.takesWhole) refuse(422, 'ছবিটি কোন প্রশ্নের, তা বেছে দিন।');
  const pages = pagesOf(world, script);
  const beside = question ? pages.filter((page) => page.questionId === question.id) : [];
  const isFull = question !== undefined && beside.length >= question.maxPages;
  const limit = isFull ? question.maxPages : part.maxPages;
  if (isFull || pages.length >= limit) refuse(422, `সর্বোচ্চ ${limit} পাতা দেওয়া যায়।`);
  // Whatever its sender calls it: nothing else is ever served there.
  const { type, ...size } = pictureIn(photo) ?? refuse(422, 'ফাইলটি ছবি নয়।');
  const flaw = world.photoFlaws.shift() ?? null;
  return add<ScriptPage>(world.scriptPages, {
    scriptId: script.id,
    questionId: question?.id ?? null,
    fileId: keepFile(world, type, photo).id,
    ...size,
    qualityFlag: Math.min(size.width, size.height) < SHORT_SIDE ? 'TINY' : flaw,
    annotations: null,
    inkBy: [],
  });
}

export function removePage(world: World, script: Script, pageId: string): void {
  const page = pagesOf(world, script).find(({ id }) => String(id) === pageId);
  if (!page) refuse(404, 'ছবিটি আর নেই।');
  drop(world.scriptPages, ({ id }) => id === page.id);
  drop(world.keptFiles, ({ id }) => id === page.fileId);
}

export function handInScript(world: World, script: Script): void {
  if (pagesOf(world, script).length === 0) refuse(422, 'আগে খাতার পাতাগুলোর ছবি দিন।');
  Object.assign(script, { status: 'SUBMITTED', submittedAt: world.now(), submittedBy: 'HAND' });
}
