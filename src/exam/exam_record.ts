import { lastingTexts } from '../device/lasting_texts';
import { preferences } from '../device/preferences';
import { decodeJson, withLimit } from '../util/failure';
import { asInt, asMap, isMap, type JsonMap } from '../util/parse';
import type { Draft } from './draft';

/** What the record tells of the clock, in the order in which it is written. */
export interface ClockState {
  session_id: number | null;
  remaining: number;
  elapsed_ms: number;
  /** ISO text in UTC. */
  ends_at: string | null;
}

const LIVE = 'exam_clock:l:';
const PRACTICE = 'exam_clock:p:';

/** So long an exam waits at most for the store that is slow to read. */
const PATIENCE = 1000;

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

/** What the device keeps of an attempt, so that a restart loses nothing of it. */
export class ExamRecord {
  readonly #key: string;
  #cleared = false;

  constructor(examEventId: number, practice: boolean) {
    this.#key = (practice ? PRACTICE : LIVE) + examEventId;
  }

  /** What the session has left here. The record of another one goes. */
  async find(session: number | null): Promise<JsonMap | null> {
    const lasting = withLimit(lastingTexts.read(this.#key), PATIENCE).catch(() => null);
    const texts = [preferences.text(this.#key), await lasting];
    let newest: JsonMap | null = null;
    for (const text of texts) {
      const record = readRecord(text);
      if (!text || !record || asInt(record.session_id) !== session) continue;
      if (newest && elapsedOf(record) <= elapsedOf(newest)) continue;
      newest = record;
      preferences.setText(this.#key, text);
    }
    if (!newest) this.#remove();
    return newest;
  }

  /** Without a draft the stored one stays. Nothing is written once the record was cleared. */
  write(clock: ClockState, draft?: Draft): void {
    if (this.#cleared) return;
    const stored = asMap(readRecord(preferences.text(this.#key)));
    const text = JSON.stringify({
      ...clock,
      saved_at: new Date().toISOString(),
      chosen: draft ? Object.fromEntries(draft.chosen) : (stored.chosen ?? {}),
      marked: draft ? [...draft.marked] : (stored.marked ?? []),
    });
    preferences.setText(this.#key, text);
    if (draft) lastingTexts.write(this.#key, text);
  }

  clear(): void {
    this.#cleared = true;
    this.#remove();
  }

  #remove(): void {
    preferences.remove(this.#key);
    lastingTexts.remove(this.#key);
  }
}

export const elapsedOf = (record: JsonMap): number => asInt(record.elapsed_ms) ?? 0;
