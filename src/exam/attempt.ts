import type { examCalls } from '../api/exam_calls';
import { steadyNow } from '../device/steady_clock';
import { TimeLimit, withLimit } from '../util/failure';
import { asFlag, asInt, type JsonMap } from '../util/parse';
import { isRefused } from '../util/sure_request';
import { Answers } from './answers';
import { type Draft, joinDrafts, readDraft } from './draft';
import { ExamClock } from './exam_clock';
import { draftOf, ExamRecord } from './exam_on_device';
import type { Paper } from './paper';
import { sectionOf } from './sections';
import type { Sitter } from './sitter';

/** How long a submission may take, in milliseconds. */
const HAND_IN_LIMIT = 75_000;
/** How long an exam waits for what it can do without. */
export const PATIENCE = 6000;
/** How long an exam waits for what it must know: when thousands sit at once, each answer takes its time. */
export const LOOK_LIMIT = 30_000;
/** A clock that went on by no more seconds than these is where it was. */
const MOMENT = 10;

/** How an attempt stands with the backend. */
export interface Standing {
  /** It was handed in, here or on another device, or cancelled. */
  isOver: boolean;
  /** How many more seconds there are than were known before. */
  given: number;
}

const hasMore = (own: Draft, backend: Draft): boolean =>
  [...own.chosen].some(([id, option]) => backend.chosen.get(id) !== option);

/** A paper with its answers and its clock, what the device keeps of them, and their way to the backend. */
export class Attempt {
  readonly answers: Answers;
  readonly clock = new ExamClock();
  readonly #record: ExamRecord;
  /** Index of the section that runs. */
  section = 0;
  #session: number | null = null;
  #pushing: Promise<void> | null = null;
  /** `answers.changes` at the last draft that the backend took. */
  #accepted = 0;
  /** Nobody saw the page, and the backend may have more answers by now, from another device. */
  isBehind = false;
  /** Ends the looks that are under way. There are none while the paper is on its way, nor after it is in. */
  #looks = new AbortController();
  /** The backend has said that the paper isn't there yet. */
  #wasOpen = false;
  /** Another attempt has begun since: this paper would go in as that one's. */
  #isReplaced = false;

  constructor(
    private readonly calls: ReturnType<typeof examCalls>,
    private readonly examEventId: number,
    private readonly sitter: Sitter,
    readonly paper: Paper,
  ) {
    this.answers = new Answers(paper.questions);
    this.#record = new ExamRecord(examEventId, paper.isPractice, sitter.name);
  }

  /**
   * Starts the clock and brings back the answers of earlier sittings: how many there are, and whether the
   * clock goes on where it was.
   */
  async start(reply: JsonMap, arrived: number): Promise<{ restored: number; wasBrief: boolean }> {
    const { answers, clock, paper } = this;
    this.#session = asInt(reply.session_id);
    const kept = await this.#record.find(this.#session);
    const own = draftOf(kept);
    const backend = readDraft(reply.draft_answers, reply.draft_marked);
    answers.restore(joinDrafts(own, backend));
    if (!hasMore(own, backend)) this.#accepted = answers.changes;

    const { section: left, owed } = kept ? this.#record.notes : { section: -1, owed: 0 };
    this.section = Math.max(left, this.reached);
    clock.owed = owed;
    clock.start(reply, paper.minutes, {
      arrived,
      // One that another device has gone on to has its own time.
      kept: kept && { ...kept, remaining: this.section === left ? kept.remaining : null },
      isLastSection: this.isLastSection,
    });
    const seconds = paper.sections[this.section]?.seconds;
    if (seconds && seconds < clock.remaining && !this.isLastSection) clock.restartSection(seconds);
    this.keep();
    this.enter(this.section);
    const before = asInt(kept?.remaining);
    const wasBrief = before !== null && clock.remaining > before - MOMENT;
    return { restored: answers.count.now, wasBrief };
  }

  /** The last section that has an answer: nobody goes back behind it. */
  get reached(): number {
    const { questions, sections } = this.paper;
    const answered = questions.flatMap(({ id }, index) =>
      id !== null && this.answers.chosen.has(id) ? sectionOf(sections, index) : [],
    );
    return Math.max(0, ...answered);
  }

  /** A section begins. */
  enter(section: number): void {
    this.section = section;
    this.keepClock();
    this.#note({ section, isSent: false });
  }

  #note(news: { section?: number; isSent?: boolean } = {}): void {
    const { serverNow, owed } = this.clock;
    this.#record.note({ ...news, owed, ahead: serverNow - Date.now() });
  }

  /** Keeps the device's copy of clock and answers. */
  keep(): void {
    this.#record.write(this.clock.state, this.answers);
  }

  /** Notes what the clock says, and nothing else. */
  keepClock(): void {
    this.#record.write(this.clock.state);
  }

  /** Another window may show the same attempt: what was answered there counts as well. */
  catchUp(): void {
    this.#add(draftOf(this.#record.read(this.#session)));
  }

  /** Answers are final, so what comes from elsewhere only adds to them. */
  #add({ chosen }: Draft): void {
    for (const [question, option] of chosen) this.answers.pick(question, option);
  }

  /**
   * Keeps the backend's copy, when something has changed, or with `force` in any case. It follows a push that
   * is still on its way. A guest has none.
   */
  async pushDraft({ force = false } = {}): Promise<void> {
    if (this.sitter.guest || this.#isReplaced) return;
    this.catchUp();
    while (this.#pushing) await this.#pushing;
    if (!(force || this.hasNews) || !this.sitter.isThere) return;
    this.#pushing = this.#push();
    await this.#pushing;
  }

  /** Something has changed since the backend took the last draft. */
  get hasNews(): boolean {
    return this.answers.changes !== this.#accepted;
  }

  async #push(): Promise<void> {
    const { chosen, marked, changes } = this.answers;
    const answers = [...chosen].map(([question_id, chosen_option_id]) => ({
      question_id,
      chosen_option_id,
    }));
    if (await this.calls.autosaveExam(this.examEventId, answers, [...marked])) {
      this.#accepted = changes;
    }
    this.#pushing = null;
  }

  /**
   * Asks how the attempt stands, and takes what has come since: time, and answers that were given on
   * another device. The questions are asked for only while it is open, or another one would begin. Null for
   * a guest, who can't ask, and once the paper is on its way.
   */
  async look(): Promise<Standing | null> {
    const { calls, clock, examEventId } = this;
    const { signal } = this.#looks;
    if (this.sitter.guest || !this.sitter.isThere || signal.aborted) return null;
    const event = await withLimit(calls.examEvent(examEventId, signal), LOOK_LIMIT);
    if (asFlag(event.attempted)) return { isOver: true, given: 0 };
    this.#wasOpen = true;
    const asked = steadyNow();
    const reply = await withLimit(calls.examQuestions(examEventId, signal), LOOK_LIMIT);
    // Handed in between the two requests.
    this.#isReplaced = asInt(reply.session_id) !== this.#session;
    if (this.#isReplaced) return { isOver: true, given: 0 };
    const given = clock.learn(reply, { asked, arrived: steadyNow() }, this.isLastSection);
    const backend = readDraft(reply.draft_answers, []);
    const { hasNews } = this;
    this.#add(backend);
    // Another device's draft may have taken the place of this one's.
    this.#accepted = hasNews || hasMore(this.answers, backend) ? -1 : this.answers.changes;
    this.isBehind = false;
    this.keep();
    this.#note();
    return { isOver: false, given };
  }

  /** Also of a paper without sections. */
  get isLastSection(): boolean {
    return this.section >= this.paper.sections.length - 1;
  }

  /**
   * Hands in every question, answered or not, and resolves once the paper is there. Without a reason the
   * student did it, or the clock.
   */
  async handIn(auto: boolean, reason: string | null): Promise<void> {
    this.catchUp();
    // Asked for after the paper is in, the questions would begin another attempt.
    this.#looks.abort();
    this.#note({ isSent: true });
    try {
      if (!this.#isReplaced) await this.#sendSurely(auto, reason);
    } catch (failure) {
      this.#looks = new AbortController();
      throw failure;
    }
    this.#record.clear();
  }

  async #sendSurely(auto: boolean, reason: string | null): Promise<void> {
    try {
      await this.#send(auto, reason);
    } catch (failure) {
      // Who has waited for so long already doesn't wait much longer.
      const patience = failure instanceof TimeLimit ? PATIENCE : LOOK_LIMIT;
      if (isRefused(failure) || !(await this.#hasArrived(patience))) throw failure;
      // Once more, which changes nothing where it is there: and it is, if it wasn't before.
      const again = this.#send(auto, reason);
      if (this.#wasOpen) await withLimit(again, PATIENCE).catch(() => {});
      else await again;
    }
  }

  /** Nobody has heard the answer: the paper may be there all the same. */
  async #hasArrived(patience: number): Promise<boolean> {
    const { calls, examEventId } = this;
    const { guest } = this.sitter;
    const look = guest
      ? // A result that nobody may see yet is one.
        calls.guestResult(examEventId, guest.mobile).then(({ found }) => asFlag(found), isRefused)
      : calls.examEvent(examEventId).then(({ attempted }) => asFlag(attempted));
    return withLimit(look, patience).catch(() => false);
  }

  async #send(auto: boolean, reason: string | null): Promise<void> {
    const { calls, examEventId } = this;
    const { guest } = this.sitter;
    const answers = this.paper.questions.map(({ id }) => ({
      question_id: id,
      chosen_option_id: id === null ? null : (this.answers.chosen.get(id) ?? null),
      time_spent_ms: 0,
    }));
    const seconds = Math.trunc(this.clock.elapsed / 1000);
    // Given up, it must not arrive later: the student may have answered more by then.
    const line = new AbortController();
    const sent = guest
      ? calls.guestSubmit(examEventId, guest.token, answers, seconds, auto, reason, line.signal)
      : calls.submitExam(examEventId, answers, seconds, auto, reason, line.signal);
    await withLimit(sent, HAND_IN_LIMIT).finally(() => line.abort());
  }
}
