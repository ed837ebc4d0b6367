import { Api } from '../../api/api';
import { lastingTexts } from '../../device/lasting_texts';
import { asId } from '../../util/parse';
import { WrittenExam } from '../written_exam';
import { PhotoOutbox, personNow } from './photo_outbox';
import { WAITING } from './photos_wait';

const outboxes = new Map<string, PhotoOutbox>();

/** The photos of an exam's script, whoever shows them. */
export function outboxOf(exam: WrittenExam): PhotoOutbox {
  listen();
  const owner = `${personNow()}-${exam.id}`;
  const known = outboxes.get(owner);
  if (known) return known;
  const outbox = new PhotoOutbox(exam);
  outboxes.set(owner, outbox);
  return outbox;
}

let isListening = false;

function listen(): void {
  if (isListening) return;
  isListening = true;
  // Who signs in again finds what they left.
  Api.user.watch(async () => {
    await takeUpPhotos();
    for (const outbox of outboxes.values()) void outbox.goOn();
  });
}

/** No page shows the exam. */
const NO_STAGE = { shown: false, tell: () => {}, openPaper: async () => {} };

/** What the signed-in person photographed before a restart, and has not arrived, is on its way again. */
export async function takeUpPhotos(): Promise<void> {
  listen();
  const { userId } = Api;
  if (userId === null) return;
  const start = `${WAITING}${userId}-`;
  for (const key of await lastingTexts.keys(start)) {
    const id = asId(key.slice(start.length));
    if (id === null || outboxes.has(`${userId}-${id}`) || Api.userId !== userId) continue;
    void outboxOf(new WrittenExam(id, NO_STAGE)).takeUp();
  }
}
