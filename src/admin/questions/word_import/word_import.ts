import type { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { needList, needMap } from '../../../api/shape';
import { asOneChange } from '../../../util/changes';
import { bn } from '../../../util/digits';
import { errorMessage, Refusal } from '../../../util/failure';
import { asNum, type JsonMap } from '../../../util/parse';
import { readWhole } from '../../../util/typed_number';
import { Value } from '../../../util/value';
import { readCreated } from '../topics/taxonomy';
import { type Destination, hasTopic, missingIn, newNames, noDestination } from './destination';
import {
  type ParsedQuestion,
  payloadOf,
  placeOf,
  readHint,
  readParsed,
  readTexts,
  type TopicHint,
} from './parsed_question';

/** An existing subject, or a new one, which has no id yet. */
export interface PickedSubject {
  id: number | null;
  name: string;
}

export interface PickedTopic {
  id: number;
  name: string;
  subjectId: number | null;
  subject: string;
}

/** The words by which the backend finds the parts of a question in the file. */
const PATTERN = {
  question: 'Question|Ques|Q|প্রশ্ন',
  answer: 'Correct Answer|Correct Ans|Answer|Ans|সঠিক উত্তর|উত্তর',
  explanation: 'ব্যাখ্যা|Explanation|Solution|সমাধান',
};

interface Preview {
  /** Counts the previews: each has questions of its own. */
  round: number;
  questions: readonly Value<ParsedQuestion>[];
  /** How many of the questions are in the bank already. */
  known: number;
  hints: readonly TopicHint[];
  warnings: readonly string[];
  stats: JsonMap | null;
}

export interface ImportState extends Preview {
  file: { name: string; data: string } | null;
  pattern: typeof PATTERN;
  /** Whether a request is running. No other may begin meanwhile. */
  busy: boolean;
  where: Destination;
  /** The backend's reply to the last save. */
  result: JsonMap | null;
}

type Calls = typeof QuestionsDeskApi;

const NOTHING = { questions: [], known: 0, hints: [], warnings: [], stats: null };

/**
 * Imports the questions of a Word file: reads the file, takes corrections and topics, and saves the questions
 * to the bank.
 */
export class WordImport {
  readonly state: Value<ImportState>;
  /** How many questions are selected; `unplaced` is how many of these have no topic by their heading. */
  readonly wanted = new Value(0);
  readonly unplaced = new Value(0);
  /** What leaving would lose: "read" means the questions of the file, "mended" also corrections. */
  readonly unsaved = new Value<'no' | 'read' | 'mended'>('no');
  /** Whether a save is running, whose end nobody knows yet. */
  readonly saving = new Value(false);

  readonly #calls: Calls;
  readonly #tell: (text: string) => void;
  /** The card that shows the import, and is told of each save; null once it has gone. */
  #host: { saved(): void } | null = null;
  /**
   * The source that was filled in from the file's name. Another file replaces it only if nobody has changed
   * it.
   */
  #filledIn = '';

  constructor(calls: Calls, tell: (text: string) => void, examId: number | null = null) {
    this.#calls = calls;
    this.#tell = tell;
    this.state = new Value<ImportState>({
      ...NOTHING,
      round: 0,
      file: null,
      pattern: PATTERN,
      busy: false,
      result: null,
      where: noDestination(examId),
    });
  }

  /**
   * Called when the card appears. The returned function is called when it goes; what runs then goes on
   * unseen.
   */
  enter(host: { saved(): void }): () => void {
    this.#host = host;
    return () => {
      this.#host = null;
    };
  }

  /** Reads a file that was picked, and asks for its preview. `content` gives the file in Base64. */
  async take(name: string, content: () => Promise<string>): Promise<void> {
    // Some systems let people pick files with other endings too.
    if (!/\.docx$/i.test(name)) {
      this.#say('শুধু .docx ফাইল চলবে। পুরনো .doc হলে Word-এ "Save As → .docx" করুন।');
      return;
    }
    await this.#busily(async () => {
      const data = await content();
      const { where } = this.state.now;
      const isOurs = !where.source.trim() || where.source === this.#filledIn;
      if (isOurs) this.#filledIn = name.replace(/\.docx$/i, '');
      this.#set({
        ...NOTHING,
        file: { name, data },
        result: null,
        where: isOurs ? { ...where, source: this.#filledIn } : where,
      });
      await this.#preview();
    });
  }

  /** Reads the file again with the changed `pattern`. */
  readAgain = (): Promise<void> => this.#busily(() => this.#preview());

  async #preview(): Promise<void> {
    const { file, pattern, round } = this.state.now;
    if (!file) return;
    this.#set({ result: null });
    const reply = await this.#calls.adminDocxPreview(file.data, file.name, pattern);
    const questions = needList(reply.questions ?? [], 'questions').map(readParsed);
    const hints = needList(reply.topic_hints ?? [], 'topic_hints').map(readHint);
    this.#set({
      round: round + 1,
      questions: questions.map((question) => new Value(question)),
      known: questions.filter(({ existing }) => existing).length,
      hints,
      warnings: readTexts(reply.warnings, 'warnings'),
      stats: needMap(reply.stats ?? {}, 'stats'),
    });
    this.unsaved.now = questions.length > 0 ? 'read' : 'no';
    const open = hints.filter(({ topicId }) => topicId === null).length;
    if (questions.length === 0) {
      this.#say('কোনো প্রশ্ন পাওয়া যায়নি — "MCQ প্যাটার্ন" মিলিয়ে দেখুন।');
    } else if (hints.length > 0) {
      const found = `ফাইলে ${bn(hints.length)} টি অধ্যায় পাওয়া গেছে`;
      this.#say(
        open === 0
          ? `${found} — সবগুলোই ব্যাংকের অধ্যায়ের সাথে মিলেছে।`
          : `${found}, ${bn(open)} টি এখনো মেলেনি — নিচে মিলিয়ে দিন।`,
      );
    }
  }

  change(question: Value<ParsedQuestion>, part: Partial<ParsedQuestion>): void {
    question.now = { ...question.now, ...part };
    this.unsaved.now = 'mended';
    if ('isWanted' in part) this.#count();
  }

  setPattern(part: Partial<typeof PATTERN>): void {
    this.#set({ pattern: { ...this.state.now.pattern, ...part } });
  }

  setWhere(part: Partial<Destination>): void {
    this.#set({ where: { ...this.state.now.where, ...part } });
  }

  /** Puts a heading's questions under a topic. */
  map(hint: TopicHint, { id, name, subjectId, subject }: PickedTopic): void {
    this.#place(hint, { topicId: id, topic: name, subjectId, subject });
  }

  /** Adds a topic for every heading that has none, one after the other, also after the card has gone. */
  createMissing(subject: PickedSubject): Promise<void> {
    return this.#busily(async () => {
      const missing = this.state.now.hints.filter(({ topicId }) => topicId === null);
      const failed: string[] = [];
      await asOneChange(async () => {
        for (const hint of missing) {
          try {
            const topic = await this.create(hint.name, subject);
            this.#place(hint, {
              topicId: topic.id,
              topic: topic.name,
              subjectId: subject.id ?? topic.subjectId,
              subject: subject.name,
            });
          } catch {
            failed.push(hint.name);
          }
        }
      });
      const done = bn(missing.length - failed.length);
      this.#say(
        failed.length === 0
          ? `${done} টি অধ্যায় প্রস্তুত ✓`
          : `${done} টি হয়েছে; পারা যায়নি: ${failed.join(', ')}`,
      );
    });
  }

  /** Adds a topic to the chosen subject, and chooses it for questions without one of their own. */
  async addTopic(typed: string): Promise<void> {
    const name = typed.trim();
    const { subjectId } = this.state.now.where;
    if (subjectId === null || !name) return;
    await this.#busily(async () => {
      const { id, name: given } = await this.create(name, { id: subjectId, name: '' });
      // Another subject may have been chosen meanwhile.
      if (this.state.now.where.subjectId === subjectId)
        this.setWhere({ topic: { id, name: given } });
      this.#say(`অধ্যায় "${given}" প্রস্তুত ✓`);
    });
  }

  /** Adds a topic to the bank; fails where the reply has none. */
  async create(name: string, { id, name: subject }: PickedSubject) {
    const reply = await this.#calls.adminCreateTopic(name, id, id === null ? subject : '');
    return readCreated(reply, name);
  }

  /**
   * Saves the selected questions. Where something is missing it fails with a `Refusal` that names the field.
   */
  async save(): Promise<void> {
    const { questions, hints, where } = this.state.now;
    const wanted = questions.map(({ now }) => now).filter(({ isWanted }) => isWanted);
    if (wanted.length === 0) throw new Refusal('অন্তত একটি প্রশ্ন বাছুন।');
    const unplaced = this.unplaced.now;
    if (unplaced > 0 && !hasTopic(where)) {
      throw new Refusal(
        unplaced === wanted.length
          ? 'বিষয় ও অধ্যায় বাছুন (বা নতুন নাম লিখুন)।'
          : `${bn(unplaced)} টি প্রশ্নের অধ্যায় বসেনি — নিচে একটা সাধারণ অধ্যায় বাছুন, নয়তো উপরের ম্যাপিং সম্পূর্ণ করুন।`,
        missingIn(where),
      );
    }
    const host = this.#host;
    await this.#busily(async () => {
      const before = this.unsaved.now;
      this.saving.now = true;
      // Changes from here on are not part of this save.
      this.unsaved.now = 'no';
      const commit = this.#calls.adminDocxCommit({
        questions: wanted.map((one) => payloadOf(one, placeOf(hints, one.topicHint))),
        topicId: where.topic?.id ?? null,
        ...newNames(where),
        difficulty: where.difficulty,
        sourceExam: where.source,
        sourceYear: readWhole(where.year, null),
        examEventId: where.examId,
      });
      const result = await commit
        .catch((failure) => {
          this.unsaved.now = before;
          throw failure;
        })
        .finally(() => {
          this.saving.now = false;
        });
      // Refused questions still have to be corrected.
      if (asNum(result.skipped)) this.unsaved.now = before;
      this.#set({ result });
      // The card may have gone meanwhile, but what is around it still wants to know.
      host?.saved();
    });
  }

  async #busily(work: () => Promise<void>): Promise<void> {
    if (this.state.now.busy) return;
    this.#set({ busy: true });
    try {
      await work();
    } catch (e) {
      this.#say(errorMessage(e));
    } finally {
      this.#set({ busy: false });
    }
  }

  #place(hint: TopicHint, place: Partial<TopicHint>): void {
    const { hints } = this.state.now;
    this.#set({ hints: hints.map((one) => (one === hint ? { ...one, ...place } : one)) });
    this.unsaved.now = 'mended';
  }

  #set(part: Partial<ImportState>): void {
    this.state.now = { ...this.state.now, ...part };
    if (part.questions || part.hints) this.#count();
  }

  #count(): void {
    const { questions, hints } = this.state.now;
    const wanted = questions.filter(({ now }) => now.isWanted);
    this.wanted.now = wanted.length;
    this.unplaced.now = wanted.filter(({ now }) => !placeOf(hints, now.topicHint)).length;
  }

  #say(text: string): void {
    if (this.#host) this.#tell(text);
  }
}
