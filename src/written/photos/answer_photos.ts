import { Api } from '../../api/api';
import { WrittenApi } from '../../api/written_calls';
import { camera, type Photo } from '../../device/camera';
import type { WaitingPhoto } from '../../device/waiting_photos';
import { confirm } from '../../kit/layers/dialog';
import { showSnack } from '../../kit/layers/messenger';
import type { PageRoute } from '../../kit/page/navigator';
import { Value } from '../../util/value';
import type { WrittenExam } from '../written_exam';
import { allPages, type Place, placesOf } from '../written_record';
import type { RefusedPhoto } from './coming_photos';
import { outboxOf } from './outboxes';
import type { PhotoProgress } from './photo_progress';
import type { PhotoShelf } from './photo_shelf';
import type { Sent } from './sent';

/** What the page's buttons do with photos of the script. Each tells itself what went wrong. */
export interface AnswerPhotos
  extends Pick<PhotoShelf, 'waiting' | 'refused'>,
    Pick<PhotoProgress, 'general' | 'questions'> {
  /** The phone's camera or gallery is open, and will hand its photos over. */
  readonly picking: Value<boolean>;
  /** Several photos from the gallery, for the whole script. */
  pickMany(): Promise<void>;
  /** One photo with the camera, for the whole script. */
  shootGeneral(): Promise<void>;
  /** One photo for one question. */
  pick(questionId: number, source: 'camera' | 'gallery'): Promise<void>;
  /** Another try for all that waits. */
  sendWaiting(): Promise<void>;
  /** Another try for all that was refused. */
  sendRefused(): Promise<void>;
  /** Asks first. */
  giveUp(photo: WaitingPhoto): Promise<void>;
  /** Asks first. */
  removePage(pageId: number): Promise<void>;
  /** Hands the script in, once every photo is there. */
  handIn(): Promise<void>;
  /** Photos that came back after the system had ended the client, and those that waited since. */
  recoverLostPhotos(): Promise<void>;
}

/** What the backend finds wrong with a photo, while it can still be taken again. */
const FLAWS = new Map<string, string>([
  ['BLUR', 'ছবিটা একটু ঝাপসা মনে হচ্ছে — শিক্ষক পড়তে না পারলে নম্বর কম পড়তে পারে।'],
  ['DARK', 'ছবিটা অন্ধকার — আলোতে আবার তুলে দিলে ভালো হয়।'],
  ['TINY', 'ছবিটা ছোট — লেখা পড়া কঠিন হতে পারে।'],
]);

const QUESTION = {
  title: 'ছবিটি মুছে ফেলবেন?',
  text: 'মুছে ফেললে আবার তুলে দিতে হবে। নতুন ছবি বসবে সবার শেষে।',
  no: 'না',
  yes: 'মুছুন',
  danger: true,
};

const OF_REFUSED = 'ছবিটি খাতায় যায়নি। পাতাটির ছবি আবার তুলে না দিলে পাতাটি খাতায় থাকবে না।';

/** The one line that is said of a sending; nothing where the pages themselves say it. */
function wordOf({ count, known, flag, refusals, failure }: Sent): string | undefined {
  const arrived = `${count} টি ছবি উঠেছে`;
  if (failure !== null) return count > 0 ? `${arrived}, তারপর থেমে গেছে: ${failure}` : failure;
  if (refusals.length > 0) {
    const refused = `${refusals.length} টি নেওয়া যায়নি: ${refusals[0]}`;
    return count > 0 ? `${arrived}, ${refused}` : refusals[0];
  }
  if (flag) return FLAWS.get(flag);
  if (count === 0 && known > 0) return `${known} টি ছবি আগেই খাতায় আছে।`;
  return count > 1 ? `${arrived}।` : undefined;
}

/** Takes the photos of one exam's script and sends them. */
export function answerPhotos(
  exam: WrittenExam,
  page: PageRoute,
  calls = WrittenApi,
  picker = camera,
  outbox = outboxOf(exam),
): AnswerPhotos {
  const { waiting, refused, coming, progress } = outbox.shelf;
  const { general, questions } = progress;
  const picking = new Value(false);
  const tell = (text: string | undefined) => {
    if (text !== undefined && page.shown) showSnack(text);
  };
  const stage = {
    exam,
    get shown() {
      return page.shown;
    },
    tell: (sent: Sent) => tell(wordOf(sent)),
  };
  outbox.join(stage, picker);
  void page.closed.then(() => outbox.leave(stage));

  async function choose(open: () => Promise<Photo[]>): Promise<Photo[]> {
    if (picking.now) return [];
    picking.now = picker.alwaysAnswers;
    outbox.expect();
    try {
      return await open();
    } finally {
      picking.now = false;
    }
  }

  async function add(place: Place, open: () => Promise<Photo[]>): Promise<void> {
    const isOnItsWay = place === null ? general.now !== null : questions.now.has(place);
    if (exam.busy.now || isOnItsWay) return;
    await page.attempt(async () => {
      const photos = await choose(open);
      if (photos.length === 0) return;
      // A sending that ended meanwhile had nothing more to expect.
      outbox.expect();
      await coming.recover([place]);
      coming.take(photos, place);
      await outbox.send();
    });
  }

  async function remove(pageId: number): Promise<void> {
    outbox.forget(pageId);
    try {
      await calls.writtenRemovePage(exam.id, pageId);
      await exam.load();
    } catch (failure) {
      // Perhaps only the answer was lost.
      const record = await exam.look().catch(() => null);
      if (!record || allPages(record).includes(pageId)) tell(Api.errorMessage(failure));
    }
  }

  /** A photo that can't be taken must not keep the others from being handed in. */
  const goesWithout = (photos: readonly RefusedPhoto[]) =>
    // The question paper may stand over the page.
    confirm(page.navigator.top ?? page, {
      title: `${photos.length} টি ছবি নেওয়া যায়নি`,
      text: `${reasonOf(photos)} ${photos.length > 1 ? 'এগুলো' : 'এটি'} বাদ দিয়ে বাকি খাতা জমা দেবেন?`,
      no: 'না',
      yes: 'বাদ দিয়ে জমা দিন',
    });

  /** Sends all photos. The script can be handed in if it has them, or its student goes without the rest. */
  async function isReady(): Promise<boolean> {
    await coming.recover(placesOf(exam.record.now));
    const { count, failure } = await outbox.send();
    if (outbox.isElsewhere(stage)) return false;
    const left = waiting.now.length;
    const aside = refused.now;
    // Who has left the page hears of the photos, and that the script is still to be handed in.
    if (!page.shown) return count + left + aside.length === 0;
    // It is handed in since an answer that was lost: the page says so, and that these are late.
    if (exam.record.now?.handedIn) return false;
    if (left > 0) {
      const reason = failure === null ? '।' : `: ${failure}`;
      tell(`খাতা জমা হয়নি, ${left} টি ছবি এখনো যায়নি${reason}`);
      return false;
    }
    // Without any page the backend says what is missing.
    return aside.length === 0 || exam.record.now?.pagesCount === 0 || goesWithout(aside);
  }

  return {
    ...{ waiting, refused, general, questions, picking },
    pickMany: () => add(null, () => picker.choose({ owner: coming.ownerAt(null), several: true })),
    shootGeneral: () => add(null, () => picker.take({ owner: coming.ownerAt(null) })),
    pick: (questionId, source) =>
      add(questionId, () => {
        const asked = { owner: coming.ownerAt(questionId) };
        return source === 'camera' ? picker.take(asked) : picker.choose(asked);
      }),

    async sendWaiting() {
      if (!exam.busy.now) await outbox.send();
    },

    async sendRefused() {
      if (!exam.busy.now) await outbox.sendAgain();
    },

    async giveUp(photo) {
      const isRefused = refused.now.some(({ id }) => id === photo.id);
      const question = isRefused ? { ...QUESTION, text: OF_REFUSED } : QUESTION;
      if (!(await confirm(page, question))) return;
      const arrived = await outbox.giveUp(photo);
      if (arrived !== undefined) await remove(arrived);
    },

    async removePage(pageId) {
      if (await confirm(page, QUESTION)) await remove(pageId);
    },

    async handIn() {
      if (exam.busy.now || picking.now) return;
      let without: readonly WaitingPhoto[] = [];
      await exam.submit(async () => {
        const isReadyNow = await isReady();
        without = refused.now;
        return isReadyNow;
      });
      if (exam.record.now?.handedIn) for (const photo of without) await outbox.drop(photo);
    },

    async recoverLostPhotos() {
      if (page.shown) await outbox.takeUp();
    },
  };
}

const reasonOf = (photos: readonly RefusedPhoto[]) =>
  [...new Set(photos.map(({ reason }) => reason))].join(' ');
