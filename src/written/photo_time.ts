import { Api } from '../api/api';
import { WrittenApi } from '../api/written_calls';
import { preferences } from '../device/preferences';
import { steadyNow } from '../device/steady_clock';
import { withLimit } from '../util/failure';
import { asFlag, asMap } from '../util/parse';
import type { WrittenRecord } from './written_record';

const KEY = 'written_until:';

const keyOf = (examId: number) => `${KEY}${Api.person ?? 0}-${examId}`;

/** Notes on the device until when an exam that was started takes photos; nothing once it takes none. */
export function notePhotoTime(examId: number, record: WrittenRecord): void {
  const { canUpload, needsStart, times, ahead } = record;
  if (canUpload && !needsStart && times) {
    const left = times.deadline.getTime() - ahead - steadyNow();
    preferences.setText(keyOf(examId), String(Math.round(Date.now() + left)));
  } else preferences.remove(keyOf(examId));
}

/** Whether a written exam runs on this device, be it that only its photos are missing: any, or this one. */
export function isWriting(examId?: number): boolean {
  const keys = examId === undefined ? preferences.keys() : [keyOf(examId)];
  const notes = keys.filter((key) => key.startsWith(KEY));
  const running = notes.filter((key) => Number(preferences.text(key)) > Date.now());
  for (const key of notes) if (!running.includes(key)) preferences.remove(key);
  return running.length > 0;
}

/** How long, in milliseconds, somebody waits to hear of an exam that they write with another device. */
const PATIENCE = 5000;

/**
 * Whether a written exam runs that was started on another device: this one may only be there for the photos.
 */
export async function isWritingElsewhere(): Promise<boolean> {
  const exams = await withLimit(WrittenApi.writtenExams(), PATIENCE).catch(() => []);
  return exams.map(asMap).some(({ status, closed }) => status === 'DRAFT' && !asFlag(closed));
}
