import { lastingTexts } from '../device/lasting_texts';
import { preferences } from '../device/preferences';
import { decodeJson, withLimit } from '../util/failure';
import { asFlag, asInt, asMap, asText, isMap, type JsonMap } from '../util/parse';
import { type Draft, readDraft } from './draft';

/** What the record tells of the clock, in the order in which it is written. */
export interface ClockState {
  session_id: number | null;
  remaining: number;
  elapsed_ms: number;
  /** ISO text in UTC. */
  ends_at: string | null;
}

/** What is noted beside a record. */
interface Notes {
  /** Whose attempt it is. */
  sitter: string;
  /** Index of the section that runs. */
  section: number;
  /** The paper went out, and nobody has heard yet whether it has arrived. */
  isSent: boolean;
  /** The backend's clock minus the device's, in milliseconds. */
  ahead: number;
  /** Seconds that the last section gets besides its own. */
  owed: number;
}

const LIVE = 'exam_clock:l:';
const PRACTICE = 'exam_clock:p:';

/** How long an exam waits for a store that is slow to read. */
const PATIENCE = 5000;

const readRecord = (text: string | null): JsonMap | null => {
  const record = decodeJson(text);
  return isMap(record) ? record : null;
};

/** Every live attempt that this device holds; what can't be read is passed over. */
export const liveRecords = (): JsonMap[] =>
  preferences
    .keys()
    .filter((key) => key.startsWith(LIVE))
    .map((key) => asMap(readRecord(preferences.text(key))));

const notesKey = (key: string) => key.replace('clock', 'notes');

const readNotes = (key: string): Notes => {
  const notes = asMap(decodeJson(preferences.text(notesKey(key))));
  return {
    sitter: asText(notes.sitter),
    section: asInt(notes.section) ?? 0,
    isSent: asFlag(notes.isSent),
    ahead: asInt(notes.ahead) ?? 0,
    owed: asInt(notes.owed) ?? 0,
  };
};

function move(from: string, to: string): void {
  for (const key of [(key: string) => key, notesKey]) {
    const text = preferences.text(key(from));
    if (text === null) continue;
    preferences.setText(key(to), text);
    preferences.remove(key(from));
  }
}

/**
 * What the device keeps of an attempt, so that a restart loses nothing of it. An exam has one place
 * here, also when two windows show it. As an answer is final, answers of one session only add up. On a
 * phone that people share, who sits down puts the record of the one before aside, and takes up their own.
 */
export class ExamRecord {
  readonly #key: string;
  /** Where it lies while somebody else sits the exam, and where the lasting copy is. */
  readonly #aside: string;
  #cleared = false;

  constructor(
    examEventId: number,
    practice: boolean,
    private readonly sitter: string,
  ) {
    this.#key = (practice ? PRACTICE : LIVE) + examEventId;
    this.#aside = `${this.#key}:${sitter}`;
    const before = readNotes(this.#key).sitter;
    if (before === sitter) return;
    if (before) move(this.#key, `${this.#key}:${before}`);
    move(this.#aside, this.#key);
  }

  /** What the session has left in both stores. Either may have missed the last of it. */
  async find(session: number | null): Promise<JsonMap | null> {
    const lasting = withLimit(lastingTexts.read(this.#aside), PATIENCE).catch(() => null);
    const copies = [recordOf(session, await lasting), this.read(session)]
      .filter((record) => record !== null)
      .sort((a, b) => elapsedOf(a) - elapsedOf(b));
    const newest = copies.at(-1);
    if (!newest) return null;
    return { ...newest, chosen: Object.assign({}, ...copies.map(({ chosen }) => asMap(chosen))) };
  }

  read(session: number | null): JsonMap | null {
    return recordOf(session, preferences.text(this.#key));
  }

  /** An attempt of this very person's, whatever its session, that isn't known to have arrived. */
  get own(): JsonMap | null {
    const isOwn = this.sitter !== '' && this.notes.sitter === this.sitter;
    return isOwn ? readRecord(preferences.text(this.#key)) : null;
  }

  get notes(): Notes {
    return readNotes(this.#key);
  }

  note(news: Partial<Notes>): void {
    if (this.#cleared) return;
    const notes = { ...this.notes, ...news, sitter: this.sitter };
    preferences.setText(notesKey(this.#key), JSON.stringify(notes));
  }

  /**
   * Without a draft the stored one stays, and so does the record of another session. Nothing is
   * written once the record was cleared.
   */
  write(clock: ClockState, draft?: Draft): void {
    const stored = this.read(clock.session_id);
    if (this.#cleared || !(draft || stored)) return;
    const kept = draftOf(stored);
    const { chosen, marked } = draft ?? kept;
    const text = JSON.stringify({
      ...clock,
      saved_at: new Date().toISOString(),
      chosen: Object.fromEntries([...kept.chosen, ...chosen]),
      marked: [...marked],
    });
    preferences.setText(this.#key, text);
    if (draft) lastingTexts.write(this.#aside, text);
  }

  clear(): void {
    this.#cleared = true;
    preferences.remove(this.#key);
    preferences.remove(notesKey(this.#key));
    lastingTexts.remove(this.#aside);
  }
}

const recordOf = (session: number | null, text: string | null): JsonMap | null => {
  const record = readRecord(text);
  return record && asInt(record.session_id) === session ? record : null;
};

export const draftOf = (record: JsonMap | null): Draft => readDraft(record?.chosen, record?.marked);

const elapsedOf = (record: JsonMap): number => asInt(record.elapsed_ms) ?? 0;
