import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { ExamApi } from '../api/exam_calls';
import { openExam } from '../api/open_exam';
import { onVisible } from '../device/life_cycle';
import { hasLine, watchLine } from '../device/line';
import { steadyNow } from '../device/steady_clock';
import { after } from '../util/after';
import { beginChange } from '../util/changes';
import { bn } from '../util/digits';
import { errorText, HttpFailure, withLimit } from '../util/failure';
import { asFlag, asText, type JsonMap } from '../util/parse';
import { isRefused } from '../util/sure_request';
import { Value } from '../util/value';
import { Attempt, LOOK_LIMIT, PATIENCE, type Standing } from './attempt';
import {
  type Asked,
  exitDialog,
  keptDialog,
  nextSectionDialog,
  rulesDialog,
  submitDialog,
  troubleDialog,
  verdictDialog,
} from './dialogs';
import { EarlierAttempt } from './earlier_attempt';
import { ExamGuard, type ExamVerdict } from './exam_guard';
import { ExamTimer } from './exam_timer';
import type { GuestExam } from './guest_exam';
import { Lookout } from './lookout';
import { readPaper } from './paper';
import type { Option, Question } from './questions';
import { Sitter } from './sitter';

/** The page on which an exam is sat, as far as the sitting needs it. */
export interface Stage {
  /** Still in the stack, covered or not. */
  readonly shown: boolean;
  /** The answer, or nothing when the dialog was closed without one, as `close` does. */
  ask<A extends string>(question: Asked<A>): Promise<A | undefined> & { close(): void };
  /** The returned function takes it back. */
  tell(text: string, seconds?: number): () => void;
  /** Resolves when the questions can be drawn. */
  prepare(questions: readonly Question[]): Promise<void>;
  close(): void;
  openWritten(): void;
  openResult(): void;
}

type Phase =
  | { is: 'loading' }
  | { is: 'failed'; reason: string }
  | { is: 'open'; attempt: Attempt }
  | { is: 'submitted' };

interface Submission {
  /** Without the student's own tap on the button. */
  auto?: boolean;
  reason?: 'EXIT' | 'TABS' | null;
  retries?: number;
  confirmed?: boolean;
}

/** Each failed try of an automatic submission waits so much longer, in milliseconds. */
const RETRY_STEP = 4000;
/** Who leaves does not wait longer for the last draft; it goes on without the page. */
const LEAVE_LIMIT = 5000;
/** A paper that is on its way for so long is spoken of. */
const SLOW = 3000;
/** Longer than any paper takes, in seconds. */
const LONG = 300;

/** One sitting of an exam, from its rules to its submission or to leaving it. */
export class ExamSitting {
  readonly phase = new Value<Phase>({ is: 'loading' });
  /** A submission or the way out is under way. */
  readonly busy = new Value(false);

  readonly timer = new ExamTimer({
    draftDue: () => {
      if (this.#blocked || !this.#isTheirs()) return;
      void this.#lookout?.saveDraft();
      void this.#guard.tellKept();
    },
    lookDue: () => void this.#lookAround(),
    timeOver: () => void this.submit({ auto: true }),
  });

  readonly #guard: ExamGuard;
  readonly #sitter: Sitter;
  #retries = 0;
  /** Why the last submission failed: nobody is signed in any more, or the line. */
  #failedFor: 'session' | 'line' | null = null;
  /** Takes back what was said of the last submission. */
  #takeBack = () => {};
  /** Ends the wait for a line that was dead when the time was over. */
  #waitNoMore = () => {};
  /** The attempt was cancelled or the account blocked: nothing runs any more. */
  #blocked = false;
  /** The backend wants the paper before its questions have come. */
  #wanted = false;
  /** Takes back the question whether to leave, asked while there were no questions. */
  #stay = () => {};
  /** What the device holds of the exam, as long as the questions aren't there. */
  #kept: EarlierAttempt | null = null;
  #lookout: Lookout | null = null;

  constructor(
    private readonly examEventId: number,
    private readonly guest: GuestExam | null,
    private readonly stage: Stage,
    private readonly api = Api.I,
    private readonly calls = ExamApi,
  ) {
    this.#sitter = new Sitter(api, guest);
    const judged = (verdict: ExamVerdict) => void this.#judged(verdict);
    const { name } = this.#sitter;
    this.#guard = new ExamGuard(calls, examEventId, guest?.token ?? null, judged, name);
  }

  get #attempt(): Attempt | null {
    const phase = this.phase.now;
    return phase.is === 'open' ? phase.attempt : null;
  }

  async start(): Promise<void> {
    AppTrace.enter('ExamScreen');
    openExam.id = this.examEventId;
    AppTrace.crumb(`exam start #${this.examEventId}`);
    await this.#load();
  }

  /** The page has gone. */
  end(): void {
    openExam.id = null;
    this.timer.end();
    this.#guard.stop();
    this.#waitNoMore();
  }

  /** Whoever goes on with an attempt has accepted its rules before. */
  async #load({ accepted = false } = {}): Promise<void> {
    try {
      const hasWritten = await this.#enter(accepted);
      if (hasWritten !== null) await this.#open(hasWritten);
    } catch (failure) {
      this.#fail(Api.errorMessage(failure));
    }
  }

  /** Whether the exam has a written part too; null where there is nothing to sit, or not now. */
  async #enter(accepted: boolean): Promise<boolean | null> {
    const { api, calls, examEventId, stage } = this;
    // A guest has accepted the rules already: their attempt begins only then.
    if (this.guest) return false;
    const kept = EarlierAttempt.find(calls, examEventId, this.#sitter.name);
    this.#kept = kept;
    const arrival = kept && api.throughSignIn(() => kept.hasArrived());
    const [isIn, rules] = await Promise.all([
      // On a slow line the rules can be read meanwhile.
      arrival && Promise.race([arrival, after(PATIENCE)]),
      api
        .throughSignIn(() => withLimit(calls.examRules(examEventId), PATIENCE))
        .catch((): JsonMap => ({})),
    ]);
    if (this.#isOver) return null;
    if (isIn) return this.#showResult();
    if (asFlag(rules.written_only)) {
      stage.openWritten();
      return null;
    }
    const hasWritten = asFlag(rules.has_written);
    this.#stay();
    const hasAccepted =
      accepted || (await stage.ask(rulesDialog(asText(rules.warning), hasWritten))) === 'yes';
    if (this.#isOver) return null;
    if (hasAccepted) return (await arrival) ? this.#showResult() : hasWritten;
    this.#fail('পরীক্ষার নিয়মে সম্মতি দেওয়া হয়নি।');
    void this.askToExit();
    return null;
  }

  /** Of a paper that has been handed in before. */
  async #showResult(): Promise<null> {
    await this.#kept?.handIn();
    if (this.stage.shown) this.stage.openResult();
    return null;
  }

  async #open(hasWritten: boolean): Promise<void> {
    const { calls, examEventId, guest, stage } = this;
    this.#guard.start();
    const asked = steadyNow();
    const reply = guest?.payload ?? (await this.#questions());
    const arrived = guest?.arrived ?? steadyNow();
    if (this.#isOver) return;
    const paper = reply && readPaper(reply);
    if (!paper || (paper.questions.length === 0 && hasWritten)) return stage.openWritten();
    if (paper.questions.length === 0) {
      return this.#fail('এই পরীক্ষায় এখনো কোনো প্রশ্ন যোগ হয়নি — একটু পরে আবার দেখুন।');
    }
    const attempt = new Attempt(calls, examEventId, this.#sitter, paper);
    const [{ restored, wasBrief }] = await Promise.all([
      attempt.start(reply, arrived),
      stage.prepare(paper.questions),
    ]);
    if (this.#isOver) return;
    if (restored > 0) {
      const clock = wasBrief ? ' — ঘড়ি যেখানে ছিল সেখান থেকেই চলছে।' : '।';
      stage.tell(`আগের বসার ${restored}টি উত্তর ফিরিয়ে আনা হয়েছে${clock}`);
    }
    this.#stay();
    this.#guard.answeredCount = restored;
    const pace = Math.min(steadyNow() - asked, LOOK_LIMIT);
    this.#lookout = new Lookout(attempt, pace, (standing) => this.#heard(standing));
    this.phase.now = { is: 'open', attempt };
    this.timer.start(attempt);
    if (this.#wanted) void this.submit({ auto: true, reason: 'TABS' });
  }

  /** The page has gone or is on its way out, or nothing may go on. */
  get #isOver(): boolean {
    return !this.stage.shown || this.busy.now || this.#blocked;
  }

  /** Nothing for an exam that is only written. */
  async #questions(): Promise<JsonMap | null> {
    try {
      return await this.api.throughSignIn(() => this.calls.examQuestions(this.examEventId));
    } catch (failure) {
      if (failure instanceof HttpFailure && failure.status === 409) return null;
      throw failure;
    }
  }

  #fail(reason: string): void {
    this.#guard.stop();
    this.phase.now = { is: 'failed', reason };
  }

  /** Somebody else may have signed in over the exam. Then it closes, and nothing is sent. */
  #isTheirs(): boolean {
    if (this.#sitter.isThere) return true;
    this.timer.halt();
    this.stage.close();
    return false;
  }

  readonly pick = (index: number, option: Option): void => {
    const attempt = this.#attempt;
    const id = attempt?.paper.questions[index]?.id;
    if (!attempt || id == null || option.id === null || !this.timer.takes(index)) return;
    if (!attempt.answers.pick(id, option.id)) return;
    attempt.keep();
    this.#guard.questionIndex = index;
    this.#guard.questionId = id;
    this.#guard.answeredCount = attempt.answers.count.now;
  };

  readonly toggleMark = (index: number): void => {
    const attempt = this.#attempt;
    const id = attempt?.paper.questions[index]?.id;
    if (!attempt || id == null || !this.timer.takes(index)) return;
    attempt.answers.toggleMark(id);
    attempt.keep();
  };

  async askForNextSection(): Promise<void> {
    const { section, closed } = this.timer;
    const asked = section.now;
    const answer = await this.stage.ask(nextSectionDialog);
    // Meanwhile the section may have run out by itself.
    if (answer === 'yes' && section.now === asked && !closed.now) this.timer.nextSection();
  }

  /** Hands the paper in. Resolves when it has arrived, or when all tries have failed. */
  async submit(how: Submission = {}): Promise<void> {
    const { auto = false, confirmed = auto } = how;
    const attempt = this.#attempt;
    if (!attempt || !this.#maySubmit()) return;
    if (!confirmed) {
      const question = submitDialog(this.#counts, attempt.paper.negativeMark);
      if ((await this.stage.ask(question)) !== 'yes' || !this.#maySubmit()) return;
    }
    this.timer.halt();
    this.busy.now = true;
    this.#waitNoMore();
    this.#takeBack();
    if (!auto) this.#retries = 0;
    try {
      const handIn = () => this.#whileTelling(this.#handIn(attempt, how));
      // Nobody is asked again, so who has to sign in first is waited for: the exam does not close, nor
      // use up its tries, meanwhile. Who pressed the button comes back to it.
      if (!(await (auto ? this.api.throughSignIn(handIn) : handIn()))) {
        this.busy.now = false;
        return;
      }
    } catch (failure) {
      this.busy.now = false;
      if (this.stage.shown) await this.#submissionFailed(attempt, failure, how);
      return;
    }
    this.#guard.stop();
    if (!this.stage.shown) return;
    this.phase.now = { is: 'submitted' };
    this.stage.openResult();
  }

  /** Nobody should have to guess what the page waits for, nor while the result takes as long to come. */
  async #whileTelling(handedIn: Promise<boolean>): Promise<boolean> {
    let isSlow = false;
    const slow = setTimeout(() => {
      isSlow = true;
      this.#takeBack = this.stage.tell(
        'খাতা জমা হচ্ছে — একটু সময় লাগছে।\nআপনার উত্তরগুলো নিরাপদে রাখা আছে।',
        LONG,
      );
    }, SLOW);
    try {
      const isIn = await handedIn;
      if (isIn && isSlow) this.stage.tell('আপনার খাতা জমা হয়েছে।', 8);
      return isIn;
    } finally {
      clearTimeout(slow);
      this.#takeBack();
    }
  }

  /** False where there is time left after all, or nothing may go out any more. */
  async #handIn(attempt: Attempt, { auto = false, reason = null }: Submission): Promise<boolean> {
    // Also for who presses the button after that.
    const isTimeOver = reason === null && (auto || attempt.clock.remaining === 0);
    const [standing] = await Promise.all([
      this.#lookout?.lookFirst(isTimeOver),
      this.#guard.tellKept(),
    ]);
    if (!this.stage.shown || this.#blocked || !this.#isTheirs()) return false;
    if (isTimeOver && !standing?.isOver && this.timer.goOn()) return false;
    // A cancelled paper takes no more, but its draft does: the cancellation may be taken back.
    if (standing?.isOver) void attempt.pushDraft();
    await attempt.handIn(auto, reason);
    return true;
  }

  /** What is new about the attempt. */
  #heard({ given }: Standing): void {
    if (!this.stage.shown) return;
    this.timer.catchUp();
    if (given === 0) return;
    this.timer.awaitEnd();
    this.stage.tell(`পরীক্ষার সময় ${bn(Math.max(1, Math.round(given / 60)))} মিনিট বাড়ানো হয়েছে।`, 5);
  }

  /** More time may have been given, and the student may have been at another device. */
  async #lookAround(): Promise<void> {
    try {
      const standing = await this.#lookout?.look();
      // It was handed in elsewhere: here nobody may go on for nothing.
      if (standing?.isOver) await this.submit({ auto: true });
    } catch (failure) {
      if (!isRefused(failure)) this.timer.askAgain();
    }
  }

  #maySubmit(): boolean {
    return !this.#isOver && this.phase.now.is === 'open' && this.#isTheirs();
  }

  async #submissionFailed(attempt: Attempt, failure: unknown, how: Submission): Promise<void> {
    const { auto = false, reason = null, retries = 5 } = how;
    const what = errorText(failure);
    const isSignedOut = failure instanceof HttpFailure && failure.status === 401;
    this.#failedFor = isSignedOut ? 'session' : 'line';
    AppTrace.crumb(`exam submit failed: ${what}`);
    void this.api.logClientError(
      `exam submit failed (auto=${auto} reason=${reason ?? '-'}): ${what}`,
      AppTrace.snapshot(),
      'ExamSubmitFailure',
      { url: `/exam-events/${this.examEventId}/submit`, method: 'POST', level: 'ERROR' },
    );
    attempt.keep();

    if (auto && !isSignedOut && this.#retries < retries) {
      this.#retries += 1;
      this.#takeBack = this.stage.tell(
        `ইন্টারনেট পাওয়া যাচ্ছে না — আবার চেষ্টা করছি (${this.#retries}/${retries})। খাতা নিরাপদে রাখা আছে।`,
        3,
      );
      const wait = this.#retries * RETRY_STEP;
      await after(wait);
      return this.submit(how);
    }
    this.#takeBack = this.stage.tell(
      isSignedOut
        ? 'খাতা জমা দিতে আবার লগইন করুন।\nআপনার উত্তরগুলো সংরক্ষিত আছে।'
        : `${Api.errorMessage(failure)}\nআপনার উত্তরগুলো সংরক্ষিত আছে — ইন্টারনেট ফিরলে আবার জমা দিন।`,
      5,
    );
    if (this.#blocked) return;
    const hasTime = this.timer.goOn();
    if (isSignedOut) return;
    // It may have arrived all the same.
    if (hasTime) this.timer.askAgain();
    else this.#handInLater();
  }

  /** The time is over, and there is no line: whoever puts the phone down now has handed in all the same. */
  #handInLater(): void {
    const again = () => {
      if (hasLine()) void this.submit({ auto: true });
    };
    const ends = [watchLine(again), onVisible(again)];
    this.#waitNoMore = () => {
      for (const end of ends) end();
    };
  }

  get #counts() {
    const answered = this.#attempt?.answers.count.now ?? 0;
    return { answered, questions: this.#attempt?.paper.questions.length ?? 0 };
  }

  /** Every way back leads here. */
  async askToExit(): Promise<void> {
    const { stage } = this;
    if (this.busy.now || this.phase.now.is === 'submitted') return;
    const asked = stage.ask(this.#exitQuestion);
    if (this.phase.now.is === 'loading') this.#stay = () => asked.close();
    const answer = await asked;
    if (this.#isOver) return;
    if (answer === 'submit') await this.submit({ confirmed: true });
    if (answer === 'resume' && this.phase.now.is === 'failed') {
      this.phase.now = { is: 'loading' };
      await this.#load({ accepted: true });
    }
    // Who presses the phone's back button again where there is no paper wants to get out.
    const isOut = answer === undefined && this.phase.now.is === 'failed' && !this.#kept;
    if (answer === 'leave' || isOut) await this.leave();
    if (answer !== 'exit_submit') return;
    await this.submit({ auto: true, reason: 'EXIT', retries: 2 });
    if (!this.#isOver && this.#attempt) await this.leave();
  }

  get #exitQuestion(): Asked<'submit' | 'exit_submit' | 'leave' | 'resume' | 'stay'> {
    if (!this.#attempt && this.#kept) return keptDialog(this.#kept);
    const isTroubled = !this.#attempt || this.#failedFor !== null;
    return isTroubled
      ? troubleDialog(this.#counts, this.#failedFor === 'session')
      : exitDialog(this.#counts);
  }

  /** The button of a page without questions. Who has an attempt running is asked first. */
  readonly goBack = (): Promise<void> => (this.#kept ? this.askToExit() : this.leave());

  /** Closes the page. The device keeps the answers and the clock for the next sitting. */
  async leave(): Promise<void> {
    this.busy.now = true;
    this.timer.halt();
    await this.#pushLastDraft();
    this.#guard.stop();
    this.stage.close();
  }

  async #pushLastDraft(): Promise<void> {
    const attempt = this.#attempt;
    if (!attempt || !this.#isTheirs()) return;
    await withLimit(attempt.pushDraft({ force: true }), LEAVE_LIMIT).catch(() => {});
  }

  async #judged(verdict: ExamVerdict): Promise<void> {
    const { stage } = this;
    if (!stage.shown || verdict.silent) return;
    const ends = verdict.examCancelled || verdict.accountBlocked;
    if (ends) {
      this.#blocked = true;
      this.timer.halt();
      // Who is blocked is signed out: any request would open the sign-in page over the reason.
      if (verdict.accountBlocked) this.#guard.stop();
      else await this.#pushLastDraft();
    }
    await stage.ask(verdictDialog(verdict));
    if (ends) {
      this.#guard.stop();
      // The paper has been cancelled, or the session has ended: the pages below know of neither.
      beginChange()();
      stage.close();
    } else if (verdict.forceSubmit) {
      this.#wanted = true;
      await this.submit({ auto: true, reason: 'TABS' });
    }
  }
}
