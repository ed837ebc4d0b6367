import { CheckerApi } from '../../api/checker_calls';
import { watchInk } from '../../ink/model/inked_page';
import { parseMarkText } from '../../ink/model/mark_labels';
import { bn } from '../../util/digits';
import { errorMessage } from '../../util/failure';
import { asFlag, asInt, asList, asMap, asNum, asText, isMap, type JsonMap } from '../../util/parse';
import { Value } from '../../util/value';
import { markText } from '../../widgets/scripts/mark_text';
import { dropEnteredMarks, enteredMarks, keepEnteredMarks } from '../grading/entered_marks';
import type { Grading } from '../grading/grading';
import { type HeldItem, scriptIdOf } from '../grading/held_item';
import { type InkSummary, summarizeInk } from './ink_summary';
import { isSecondRound } from './script_heading';

export interface TotalState {
  /** The total as it stands in its field. */
  readonly text: string;
  /** The total is the sum of the labels on the pages, and nobody has typed another. */
  readonly isSum: boolean;
  /** Why it has not been handed in. */
  readonly message: string | null;
  readonly ink: InkSummary;
}

/** What becomes of a script with pages that nobody may have looked at. */
export type MissedAnswer = 'back' | 'leave' | 'submit';

/** The one mark that a script, or a part of it, is to get. */
export class ScriptTotal {
  readonly state: Value<TotalState>;
  /** Nothing where one teacher checks the whole script. */
  readonly part: JsonMap | null;
  readonly most: number;
  /** The first examiner's total stands in the entry: only the second one changes it, by hand. */
  readonly #approves: boolean;

  constructor(
    private readonly grading: Grading,
    readonly held: HeldItem,
    private readonly meId: number | null,
  ) {
    const { part, total_max, manual_total: stored } = held.record;
    this.part = isMap(part) ? part : null;
    this.most = asNum(total_max) ?? 0;
    const ink = this.#summarizeInk();
    const typed = enteredMarks(held);
    const isStored = typeof stored === 'number';
    this.#approves = isStored && this.part !== null && isSecondRound(this.part);
    this.state = new Value<TotalState>({
      text: typeof typed === 'string' ? typed : markText(isStored ? stored : ink.sum),
      isSum: typed === undefined && !isStored && ink.sum !== null,
      message: null,
      ink,
    });
  }

  /** Does nothing while marks are on their way: the script would be gone before another total could be. */
  readonly type = (text: string): void => {
    if (this.grading.state.now.busy) return;
    keepEnteredMarks(this.held, text);
    this.#change({ text, isSum: false });
  };

  #summarizeInk(): InkSummary {
    const { pages, record } = this.held;
    return summarizeInk(
      pages.map(({ ink }) => ink.now),
      record,
      this.meId,
    );
  }

  /** Keeps the total up to date with the ink on the pages, until the returned function is called. */
  followInk(): () => void {
    return watchInk(this.held.pages, this.#inkChanged);
  }

  /** The pages have other ink. Another sum takes the entry's place; a mere tick leaves it alone. */
  readonly #inkChanged = (): void => {
    const before = this.state.now;
    const ink = this.#summarizeInk();
    this.#change({ ink });
    if (this.#approves) return;
    if (ink.sum !== null) this.#change({ message: null });
    if (markText(ink.sum) === markText(before.ink.sum)) return;
    if (ink.sum !== null) dropEnteredMarks(this.held);
    if (ink.sum !== null) this.#change({ text: markText(ink.sum), isSum: true });
    else if (before.isSum) this.#change({ text: '', isSum: false });
  };

  /** Hands the total in. `ask` wants to know what to do about pages without ink. */
  async submit(ask: (missed: readonly number[]) => Promise<MissedAnswer | undefined>) {
    const { grading, held, part } = this;
    if (grading.state.now.busy) return;
    const { text, ink } = this.state.now;
    const total = readTotal(text);
    const message = this.#objection(total);
    this.#change({ message });
    if (total === null || message !== null) return;
    const student = asText(asMap(held.record.student).label) || 'খাতা';
    const whose = part ? `${student} (${asText(part.label)})` : student;
    const about = {
      hasArrived: (script: JsonMap) => givenTotal(script, part) === total,
      isSeen: () => {
        this.#inkChanged();
        return this.state.now.text === text;
      },
    };
    try {
      if (!part && ink.missed.length > 0) {
        await grading.look(about);
        const { missed } = this.state.now.ink;
        const answer = missed.length > 0 ? await ask(missed) : 'submit';
        if (grading.state.now.held !== held) return;
        if (answer === 'leave') {
          const left = bn(missed.length);
          return await grading.skip(`${student} — ${left} পাতা অন্যের জন্য রাখা হলো`);
        }
        if (answer !== 'submit') return;
      }
      await grading.save({
        send: (seconds) => this.#send(total, seconds),
        note: `${whose} — ${markText(total)} নম্বর সংরক্ষিত`,
        ...about,
      });
    } catch (failure) {
      this.#change({ message: errorMessage(failure) });
    }
  }

  #objection(total: number | null): string | null {
    if (total === null) return 'মোট নম্বর লিখুন (কিছুই না লিখে থাকলে ০)।';
    const isInRange = total >= 0 && total <= this.most;
    return isInRange ? null : `মোট নম্বর ০ থেকে ${markText(this.most)}-এর মধ্যে হবে।`;
  }

  #send(total: number, seconds: number): Promise<JsonMap> {
    const { grading, held, part } = this;
    return CheckerApi.checkerMarkScriptTotal(scriptIdOf(held), {
      total,
      seconds,
      next: !grading.isSingle,
      part: part?.part == null ? null : asText(part.part),
      round: asInt(part?.round),
      skip: grading.skipped,
    });
  }

  #change(changes: Partial<TotalState>): void {
    this.state.now = { ...this.state.now, ...changes };
  }
}

/** What this part of a script, or all of it, has got by now. */
function givenTotal({ manual_total, parts }: JsonMap, part: JsonMap | null): unknown {
  const round = asInt(part?.round) ?? 1;
  const given = asList(parts)
    .map(asMap)
    .find((one) => (!part || one.label === part.label) && asInt(one.round) === round);
  if (given) return asFlag(given.approved) ? given.marks : null;
  return part ? null : manual_total;
}

/**
 * Reads a total as the labels on the pages are read. A negative number is one too: it is refused as out of
 * range.
 */
function readTotal(typed: string): number | null {
  const text = typed.trim();
  if (!text.startsWith('-')) return parseMarkText(text);
  const size = parseMarkText(text.slice(1));
  return size === null ? null : -size;
}
