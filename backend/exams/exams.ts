import { MINUTE } from '../labels';
import type { Question } from '../questions/questions';
import { add, recordById } from '../records';
import { refuse } from '../refusal';
import type { World } from '../world';

/** The questions of one subject in a paper; in a sectional exam with a time of their own. */
export interface PaperPart {
  subject: string;
  count: number;
  durationMins?: number;
}

export interface Exam {
  id: number;
  title: string;
  trackId: number;
  /** Only who has the course may take it. */
  courseId: number | null;
  /** The parts of the course's syllabus that it asks about. */
  syllabusPartIds: number[];
  type: 'FREE' | 'SUBJECT' | 'FULL_MODEL' | 'FINAL_MODEL' | 'QUIZ';
  parts: PaperPart[];
  /** The paper, drawn once for everybody, part by part. */
  questionIds: number[];
  isSectional: boolean;
  durationMins: number;
  negativeMark: number;
  /** 0 in a draft that has no day yet, as is its end. */
  startsAt: number;
  endsAt: number;
  isDraft: boolean;
  /** A quiz that all sit at one moment. */
  isLive: boolean;
  /** Off: found only by its link. */
  isVisible: boolean;
  isPremium: boolean;
  /** Off: everybody takes it once, whatever the number below. */
  allowsRetake: boolean;
  maxAttempts: number;
  /** Made-up candidates in the merit list. */
  botCount: number;
  /** How many per cent of those who take it pass, the best first, where no cut mark is set. */
  passPercent: number;
  cutMark: number | null;
  /** No result is shown before. */
  resultAt: number | null;
  /** Anybody may read questions and explanations at any time. */
  solutionsPublic: boolean;
  /** Who may take it: who has an account; anybody with a name and a number; or only these numbers. */
  accessMode: 'REGISTERED' | 'PUBLIC' | 'PRESET';
  presetMobiles: string[];
  syllabus: string;
  /** Takes the place of the client's own rules. */
  warning: string;
}

/** Adds an exam that runs now: ten questions in ten minutes, unless told otherwise. */
export function addExam(world: World, own: Partial<Omit<Exam, 'id'>> = {}): Exam {
  const parts = own.parts ?? [
    { subject: 'বাংলা', count: 5 },
    { subject: 'গণিত', count: 5 },
  ];
  const window = own.isDraft
    ? { startsAt: 0, endsAt: 0 }
    : { startsAt: world.now() - 10 * MINUTE, endsAt: world.now() + 24 * 60 * MINUTE };
  return add<Exam>(world.exams, {
    title: 'মডেল টেস্ট',
    trackId: 1,
    courseId: null,
    syllabusPartIds: [],
    type: 'FULL_MODEL',
    parts,
    questionIds: drawPaper(world, parts),
    isSectional: false,
    durationMins: parts.reduce((sum, part) => sum + (part.durationMins ?? part.count), 0),
    negativeMark: 0.25,
    ...window,
    isDraft: false,
    isLive: false,
    isVisible: true,
    isPremium: false,
    allowsRetake: (own.maxAttempts ?? 1) > 1,
    maxAttempts: 1,
    botCount: 0,
    passPercent: 10,
    cutMark: null,
    resultAt: null,
    solutionsPublic: false,
    accessMode: 'REGISTERED',
    presetMobiles: [],
    syllabus: '',
    warning: '',
    ...own,
  });
}

/** Goes on in the bank where the exam before left off, so that papers differ. */
function drawPaper(world: World, parts: readonly PaperPart[]): number[] {
  const drawn: number[] = [];
  const start = world.exams.length * 7;
  for (const { subject, count } of parts) {
    const bank = bankOf(world, subject).filter(({ id }) => !drawn.includes(id));
    for (let index = 0; index < Math.min(count, bank.length); index++) {
      drawn.push(bank[(start + index) % bank.length]!.id);
    }
  }
  return drawn;
}

export function bankOf(world: World, subject: string): Question[] {
  const topicIds = world.topics.filter((topic) => topic.subject === subject).map(({ id }) => id);
  return world.questions.filter(({ topicId }) => topicIds.includes(topicId));
}

export function examState(exam: Exam, now: number): 'DRAFT' | 'UPCOMING' | 'RUNNING' | 'ARCHIVED' {
  if (exam.isDraft) return 'DRAFT';
  if (now < exam.startsAt) return 'UPCOMING';
  return now < exam.endsAt ? 'RUNNING' : 'ARCHIVED';
}

export const examById = (world: World, id: unknown): Exam =>
  recordById(world.exams, id, 'পরীক্ষাটি পাওয়া যায়নি।');

/** A draft is nobody's business yet. */
export function publishedExam(world: World, id: unknown): Exam {
  const exam = examById(world, id);
  return exam.isDraft ? refuse(404, 'পরীক্ষাটি পাওয়া যায়নি।') : exam;
}

/** When everybody may see the right answers and who stands where: never while others still sit. */
export const answersOpenAt = (exam: Exam): number =>
  exam.solutionsPublic ? exam.startsAt : Math.max(exam.endsAt, exam.resultAt ?? 0);

export const questionsOf = (world: World, exam: Exam): Question[] =>
  exam.questionIds.flatMap((id) => world.questions.find((question) => question.id === id) ?? []);
