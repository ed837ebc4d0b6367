import { lastingTexts } from '../device/lasting_texts';
import { preferences } from '../device/preferences';
import { decodeJson, withLimit } from '../util/failure';
import { asInt, asMap, isMap, type JsonMap } from '../util/parse';
import { type Draft, readDraft } from './draft';

/** What the record tells of the clock, in the order in which it is written. */
interface ClockState {
  session_id: number | null;
  remaining: number;
  elapsed_ms: number;
  /** ISO text in UTC. */
  ends_at: string | null;
}

const LIVE = 'exam_clock:l:';
const PRACTICE = 'exam_clock:p:';

/** So long an exam waits at most for the store that is slow to read. */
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

/**
 * What the device keeps of an attempt, so that a restart loses nothing of it. An exam has one place
 * here, also when two windows show it. As an answer is final, answers of one session only add up.
 */
export class ExamRecord {
  readonly #key: string;
  #cleared = false;

  constructor(examEventId: number, practice: boolean) {
    this.#key = (practice ? PRACTICE : LIVE) + examEventId;
  }

  /** What the session has left in both stores. Either may have missed the last of it. */
  async find(session: number | null): Promise<JsonMap | null> {
    const lasting = withLimit(lastingTexts.read(this.#key), PATIENCE).catch(() => null);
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
    if (draft) lastingTexts.write(this.#key, text);
  }

  clear(): void {
    this.#cleared = true;
    preferences.remove(this.#key);
    lastingTexts.remove(this.#key);
  }
}

const recordOf = (session: number | null, text: string | null): JsonMap | null => {
  const record = readRecord(text);
  return record && asInt(record.session_id) === session ? record : null;
};

export const draftOf = (record: JsonMap | null): Draft => readDraft(record?.chosen, record?.marked);

export const elapsedOf = (record: JsonMap): number => asInt(record.elapsed_ms) ?? 0;
