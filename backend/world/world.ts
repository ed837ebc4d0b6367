/*
 * Describes the whole in-memory state of the service and builds a fresh one filled with demo
 * records. `makeWorld` first puts together a complete object from the separate demo lists, then
 * hands it to three helpers that add to it in place. Nothing is kept at module level here, so each
 * call gives a world of its own.
 */
import { randomInt } from 'node:crypto';
import type { Attempt, Guest } from './attempts';
import { addClassmates } from './classmates';
import type { OneTimeCode, Registration, SetupPass } from './codes';
import { addDemoExams } from './demo_exams';
import { addDemoOpinions } from './demo_opinions';
import type { Exam } from './exams';
import { type FeatureLocks, openFeatures } from './feature_locks';
import type { IntegrityEvent, IntegrityLimits } from './integrity';
import { demoNotices, type Notice } from './notices';
import type { OfferSignup } from './offers';
import type { Bookmark, ExamComment, ExamRating, QuestionVote } from './opinions';
import { type AdminChallenge, demoPeople, type Person, type Session } from './people';
import { demoPromos, type Promo } from './promos';
import { demoQuestions, type Question, type Topic } from './questions';
import type { Release } from './releases';
import type { FailureReport, ProblemReport } from './reports';
import { demoSyllabi, type Syllabus } from './syllabi';
import { demoTickets, type Ticket } from './tickets';
import { demoTracks, type Track } from './tracks';

/**
 * All that the service knows: plain records with an id, in memory, made anew for each start.
 * A journey reads and changes them as it likes; the clock too.
 */
export interface World {
  /**
   * Time is read through this function, so replacing it moves the clock for whoever asks the
   * world.
   */
  now: () => number;
  /** What every one-time code of this world reads. */
  oneTimeCode: string;
  people: Person[];
  sessions: Session[];
  adminChallenges: AdminChallenge[];
  codes: OneTimeCode[];
  setupPasses: SetupPass[];
  registrations: Registration[];
  offerSignups: OfferSignup[];
  notices: Notice[];
  promos: Promo[];
  releases: Release[];
  failureReports: FailureReport[];
  problemReports: ProblemReport[];
  tickets: Ticket[];
  tracks: Track[];
  /**
   * Starts from `openFeatures`, with each lock false.
   */
  featureLocks: FeatureLocks;
  syllabi: Syllabus[];
  /**
   * Topics and questions come together from one `demoQuestions` call in `makeWorld`.
   */
  topics: Topic[];
  questions: Question[];
  exams: Exam[];
  guests: Guest[];
  attempts: Attempt[];
  integrityEvents: IntegrityEvent[];
  integrityLimits: IntegrityLimits;
  examRatings: ExamRating[];
  examComments: ExamComment[];
  questionVotes: QuestionVote[];
  bookmarks: Bookmark[];
}

export function makeWorld(): World {
  // Read once, so that the demo people, notices and tickets are dated from the same moment.
  const start = Date.now();
  // The one-time code is drawn from 100000 to 999999, as the upper bound of `randomInt` is
  // exclusive; it has six digits with no padding.
  const world: World = {
    now: () => Date.now(),
    oneTimeCode: String(randomInt(100_000, 1_000_000)),
    people: demoPeople(start),
    sessions: [],
    adminChallenges: [],
    codes: [],
    setupPasses: [],
    registrations: [],
    offerSignups: [],
    notices: demoNotices(start),
    promos: demoPromos(),
    releases: [],
    failureReports: [],
    problemReports: [],
    tickets: demoTickets(start),
    tracks: demoTracks(),
    featureLocks: openFeatures(),
    syllabi: demoSyllabi(),
    ...demoQuestions(),
    exams: [],
    guests: [],
    attempts: [],
    integrityEvents: [],
    integrityLimits: { tabLimit: 5, blockAfter: 3 },
    examRatings: [],
    examComments: [],
    questionVotes: [],
    bookmarks: [],
  };
  // These take the whole world, so they run after its lists exist; each can find what the ones
  // before it added.
  addDemoExams(world);
  addClassmates(world);
  addDemoOpinions(world);
  return world;
}
