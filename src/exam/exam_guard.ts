import type { examCalls } from '../api/exam_calls';
import { onExamGuardCall } from '../device/exam_guard';
import { onHidden } from '../device/life_cycle';
import { preferences } from '../device/preferences';
import { steadyNow } from '../device/steady_clock';
import { localIso } from '../util/dates';
import { decodeJson, withLimit } from '../util/failure';
import { asFlag, asList, asMap, asText, type JsonMap } from '../util/parse';
import { isRefused } from '../util/sure_request';

/** What the backend decided about an event. */
export interface ExamVerdict {
  message: string;
  examCancelled: boolean;
  accountBlocked: boolean;
  contactNote: string;
  /** Nothing is shown. */
  silent: boolean;
  forceSubmit: boolean;
}

/** How long, in milliseconds, a kind of event that was reported isn't counted again. */
const PAUSE = 3000;
/** Longer than this nobody waits until the backend has heard of an earlier event. */
const PATIENCE = 6000;

const NATIVE_CALLS = new Map<string, [kind: string, detail: string]>([
  ['onScreenCapture', ['SCREENSHOT', 'সিস্টেম স্ক্রিন-ক্যাপচার শনাক্ত']],
  ['onScreenRecord', ['SCREEN_RECORD', 'স্ক্রিন রেকর্ডিং চালু']],
  ['onExternalDisplay', ['EXTERNAL_DISPLAY', 'বাইরের ডিসপ্লে/কাস্ট যুক্ত']],
]);

const BACKGROUND = 'APP_BACKGROUND';

/** Watches a running attempt for what the exam's rules forbid, and brings the backend's verdicts. */
export class ExamGuard {
  /** The question answered last. */
  questionIndex = 0;
  questionId: number | null = null;
  answeredCount = 0;

  #startedAt = 0;
  #ends: (() => void)[] = [];
  #timesLeft = 0;
  readonly #lastReport = new Map<string, number>();
  #telling: Promise<void> | null = null;
  /** Where the device keeps what the backend has not heard of. */
  readonly #place: string;

  constructor(
    private readonly calls: ReturnType<typeof examCalls>,
    private readonly examEventId: number,
    private readonly guestToken: string | null,
    private readonly judged: (verdict: ExamVerdict) => void,
    sitter = '',
  ) {
    this.#place = `exam_events:${examEventId}:${sitter}`;
  }

  start(): void {
    if (this.#ends.length > 0) return;
    this.#startedAt = steadyNow();
    this.#ends = [
      onHidden(() => {
        this.#timesLeft += 1;
        const detail = `পরীক্ষা চলাকালীন অ্যাপ থেকে বেরিয়ে গেছে (${this.#timesLeft} বার)`;
        void this.report(BACKGROUND, detail);
      }),
      onExamGuardCall((method) => {
        const event = NATIVE_CALLS.get(method);
        if (event) void this.report(...event);
      }),
    ];
  }

  stop(): void {
    for (const end of this.#ends) end();
    this.#ends = [];
  }

  /** Never fails: without an answer the student is warned, unless they had only left the client. */
  async report(kind: string, detail: string): Promise<void> {
    if (this.#ends.length === 0) return;
    const now = steadyNow();
    if (now - (this.#lastReport.get(kind) ?? -PAUSE) < PAUSE) return;
    this.#lastReport.set(kind, now);
    const details = {
      detail,
      question_index: this.questionIndex + 1,
      ...(this.questionId === null ? {} : { question_id: this.questionId }),
      answered_count: this.answeredCount,
      seconds_into_exam: Math.trunc((now - this.#startedAt) / 1000),
      client_time: localIso(new Date()),
      platform: 'android',
    };
    const verdict = await this.#tell(kind, details).catch((failure) => {
      // Who only leaves the client takes the line away by that: such a report may have arrived.
      if (kind !== BACKGROUND && !isRefused(failure))
        this.#kept = [...this.#kept, { kind, details }];
      return unheard(kind);
    });
    this.judged(verdict);
  }

  async #tell(kind: string, details: JsonMap): Promise<ExamVerdict> {
    const { calls, examEventId, guestToken } = this;
    return readVerdict(await calls.reportViolation(examEventId, kind, details, guestToken));
  }

  get #kept(): JsonMap[] {
    return asList(decodeJson(preferences.text(this.#place))).map(asMap);
  }

  set #kept(events: readonly JsonMap[]) {
    if (events.length === 0) preferences.remove(this.#place);
    else preferences.setText(this.#place, JSON.stringify(events));
  }

  /**
   * Tells the backend of what it has not heard of yet, also from before a restart. Never fails, and takes
   * no longer than some seconds.
   */
  tellKept(): Promise<void> {
    this.#telling ??= this.#tellKept().finally(() => {
      this.#telling = null;
    });
    return withLimit(this.#telling, PATIENCE).catch(() => {});
  }

  async #tellKept(): Promise<void> {
    for (const { kind, details } of this.#kept) {
      try {
        this.judged(await this.#tell(asText(kind), asMap(details)));
      } catch (failure) {
        if (!isRefused(failure)) return;
      }
      this.#kept = this.#kept.slice(1);
    }
  }
}

const readVerdict = (reply: JsonMap): ExamVerdict => ({
  message: asText(reply.message ?? 'পরীক্ষার নিয়ম ভঙ্গ ধরা পড়েছে।'),
  examCancelled: asFlag(reply.exam_cancelled),
  accountBlocked: asFlag(reply.account_blocked),
  contactNote: asText(reply.contact_note),
  silent: asFlag(reply.silent),
  forceSubmit: asFlag(reply.force_submit),
});

const unheard = (kind: string): ExamVerdict => ({
  message: 'স্ক্রিনশট/রেকর্ড করা নিষিদ্ধ — ঘটনাটি নথিভুক্ত হচ্ছে।',
  examCancelled: false,
  accountBlocked: false,
  contactNote: '',
  silent: kind === BACKGROUND,
  forceSubmit: false,
});
