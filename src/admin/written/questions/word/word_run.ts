import { asOneChange } from '../../../../util/changes';
import { errorMessage } from '../../../../util/failure';
import type { JsonMap } from '../../../../util/parse';
import { Value } from '../../../../util/value';
import type { WrittenSetup } from '../../written_setup';
import { newQuestion, SureQuestion } from '../sure_question';
import { bodiesOf, mergedUp, rowsOf, type WordRow } from './word_rows';

interface RunState {
  rows: readonly WordRow[];
  /** The marks of all questions without marks of their own, as they are typed. */
  usual: string;
  /** Whether leaving would lose corrections: rows were joined, removed or given marks. */
  isMended: boolean;
  /** The progress while questions are being added; null otherwise. */
  sending: { done: number; total: number } | null;
  /** How many questions were added since the dialog was opened. */
  added: number;
  error: string;
}

/** Adds the questions of a Word file to an exam, one after the other. */
export class WordRun {
  readonly state: Value<RunState>;
  /** The request of each row. Where its answer was lost, the question is looked for before it is sent again. */
  readonly #questions = new Map<number, SureQuestion>();
  readonly #added: JsonMap[] = [];
  readonly #before: WrittenSetup['record'];

  constructor(
    private readonly setup: WrittenSetup,
    drafts: Parameters<typeof rowsOf>[0],
  ) {
    this.#before = setup.record;
    this.state = new Value<RunState>({
      rows: rowsOf(drafts),
      usual: '10',
      isMended: false,
      sending: null,
      added: 0,
      error: '',
    });
  }

  #set(part: Partial<RunState>): void {
    this.state.now = { ...this.state.now, ...part };
  }

  setUsual = (usual: string): void => this.#set({ usual });

  setMarks(key: number, marks: string): void {
    const rows = this.state.now.rows.map((row) => (row.key === key ? { ...row, marks } : row));
    this.#set({ rows, isMended: true });
  }

  remove(key: number): void {
    const rows = this.state.now.rows.filter((row) => row.key !== key);
    this.#set({ rows, isMended: true });
  }

  mergeUp(key: number): void {
    this.#set({ rows: mergedUp(this.state.now.rows, key), isMended: true });
  }

  /** Adds the questions that have not been added yet, and answers whether all of them were. */
  async save(): Promise<boolean> {
    const { rows, usual, sending } = this.state.now;
    if (sending) return false;
    const arrived = new Set<number>();
    try {
      const bodies = bodiesOf(rows, usual);
      this.#set({ error: '', sending: { done: 0, total: bodies.length } });
      await asOneChange(async () => {
        for (const { key, body } of bodies) {
          await this.#add(key, body);
          arrived.add(key);
          const sending = { done: arrived.size, total: bodies.length };
          this.#set({ added: this.state.now.added + 1, sending });
        }
      });
      return true;
    } catch (failure) {
      const { sending, added } = this.state.now;
      const reason = errorMessage(failure);
      const error = sending
        ? `${added} টি প্রশ্ন যোগ হয়েছে, তারপর থেমে গেছে: ${reason} আবার চাপলে বাকিগুলো যাবে।`
        : reason;
      this.#set({ error });
      return false;
    } finally {
      const left = this.state.now.rows.filter(({ key }) => !arrived.has(key));
      this.#set({ rows: left, sending: null });
    }
  }

  async #add(key: number, body: JsonMap): Promise<void> {
    const { examId, calls, read } = this.setup;
    const source = { examId, calls, read, record: this.#before };
    const question =
      this.#questions.get(key) ?? new SureQuestion(calls, newQuestion(source, this.#added));
    this.#questions.set(key, question);
    await question.save(body);
    this.#added.push(body);
  }
}
