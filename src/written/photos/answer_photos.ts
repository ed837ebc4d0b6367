import { Api } from '../../api/api';
import { WrittenApi } from '../../api/written_calls';
import { camera, type Photo } from '../../device/camera';
import type { WaitingPhoto } from '../../device/waiting_photos';
import { confirm } from '../../kit/layers/dialog';
import { showSnack } from '../../kit/layers/messenger';
import type { PageRoute } from '../../kit/page/navigator';
import { Value } from '../../util/value';
import type { UploadPosition, WrittenExam } from '../written_exam';
import type { WrittenRecord } from '../written_record';
import { PhotoOutbox, type Place, type Sent } from './photo_outbox';

/** What the page's buttons do with photos of the script. Each tells itself what went wrong. */
export interface AnswerPhotos {
  /** Those that have not arrived yet, in their order. */
  readonly waiting: Value<readonly WaitingPhoto[]>;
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
  text: 'মুছে ফেললে আবার তুলে দিতে হবে।',
  no: 'না',
  yes: 'মুছুন',
  danger: true,
};

/** The one line that is said of a sending; nothing where the pages themselves say it. */
function wordOf({ count, flag, failure }: Sent): string | undefined {
  if (failure !== null) {
    return count > 0 ? `${count} টি ছবি উঠেছে, তারপর থেমে গেছে: ${failure}` : failure;
  }
  return FLAWS.get(flag) ?? (count > 1 ? `${count} টি ছবি উঠেছে।` : undefined);
}

const hasPage = ({ generalPages, questions }: WrittenRecord, pageId: number): boolean =>
  [...generalPages, ...questions.flatMap(({ pages }) => pages)].some(({ id }) => id === pageId);

/** Takes the photos of one exam's script and sends them. */
export function answerPhotos(
  exam: WrittenExam,
  page: PageRoute,
  calls = WrittenApi,
  picker = camera,
  outbox = new PhotoOutbox(exam, calls),
): AnswerPhotos {
  const picking = new Value(false);
  let recovering = Promise.resolve();
  const goesOn = () => page.shown;
  const tell = (text: string | undefined) => {
    if (text !== undefined && page.shown) showSnack(text);
  };

  /** The phone keeps what it hands over for this owner, until it is taken. */
  const ownerOf = (place: Place) => `${outbox.owner}${place === null ? '' : `-${place}`}`;

  async function choose(open: () => Promise<Photo[]>): Promise<Photo[]> {
    if (picking.now) return [];
    picking.now = picker.alwaysAnswers;
    try {
      const photos = await open();
      // Older ones may still be coming from the phone: they go first.
      await recovering;
      return photos;
    } finally {
      picking.now = false;
    }
  }

  /** How many sendings are under way for each place: the line may come back while photos are picked. */
  const sendings = new Map<Place, number>();

  async function send(photos: Photo[], place: Place): Promise<Sent> {
    sendings.set(place, (sendings.get(place) ?? 0) + 1);
    if (place !== null) exam.setQuestionProgress(place, 0);
    const onPhoto = (position: UploadPosition) => {
      if (place === null) exam.generalProgress.now = position;
    };
    const onProgress = (sent: number, total: number) => {
      if (place !== null && total > 0) exam.setQuestionProgress(place, sent / total);
    };
    const sent = await outbox.send(photos, place, { goesOn, onPhoto, onProgress });
    if (page.shown) await exam.load();
    const others = sendings.get(place)! - 1;
    sendings.set(place, others);
    if (others > 0) return sent;
    if (place === null) exam.generalProgress.now = null;
    else exam.setQuestionProgress(place, null);
    return sent;
  }

  async function add(place: Place, open: () => Promise<Photo[]>): Promise<void> {
    const isOnItsWay =
      place === null ? exam.generalProgress.now !== null : exam.questionProgress.now.has(place);
    if (exam.busy.now || isOnItsWay) return;
    await page.attempt(async () => {
      const photos = await choose(open);
      if (photos.length > 0) tell(wordOf(await send(photos, place)));
    });
  }

  /** One place after the other, up to the first failure. */
  async function sendAll(): Promise<Sent> {
    let all: Sent = { count: 0, flag: '', failure: null, isRefused: false };
    await outbox.refresh();
    const places = new Set(outbox.waiting.now.map(({ place }) => place));
    for (const place of places) {
      const sent = await send([], place);
      all = { ...sent, count: all.count + sent.count, flag: all.flag || sent.flag };
      if (sent.failure !== null) break;
    }
    return all;
  }

  /** Photos that the backend refuses must not keep the others from being handed in. */
  const goesWithout = (left: number, reason: string) =>
    // The question paper may stand over the page.
    confirm(page.navigator.top ?? page, {
      title: `${left} টি ছবি যায়নি`,
      text: `${reason} বাকি ছবিগুলো বাদ দিয়েই খাতা জমা দেবেন?`,
      no: 'না',
      yes: 'বাদ দিয়ে জমা দিন',
    });

  /** Sends all photos. The script can be handed in if it has them, or its student goes without the rest. */
  async function isReady(): Promise<boolean> {
    await recovering;
    const { failure, isRefused } = await sendAll();
    const left = outbox.waiting.now.length;
    if (left === 0) return true;
    // It is handed in since an answer that was lost: the page says so, and that these are late.
    if (exam.record.now?.handedIn) return false;
    if (failure !== null && isRefused && page.shown) return goesWithout(left, failure);
    // Who has left the page meanwhile must know too.
    const reason = failure === null ? '।' : `: ${failure}`;
    showSnack(`খাতা জমা হয়নি, ${left} টি ছবি এখনো যায়নি${reason}`);
    return false;
  }

  /** The questions' own photos can only be asked for where the questions are known. */
  async function takeLost(record: WrittenRecord | null): Promise<void> {
    for (const place of [null, ...(record?.questions ?? []).map(({ id }) => id)]) {
      const lost = await picker.lost({ owner: ownerOf(place) }).catch(() => []);
      await Promise.allSettled(outbox.take(lost, place));
    }
  }

  const isSending = () => exam.generalProgress.now !== null || exam.questionProgress.now.size > 0;

  const photos: AnswerPhotos = {
    waiting: outbox.waiting,
    picking,
    pickMany: () => add(null, () => picker.choose({ owner: ownerOf(null), several: true })),
    shootGeneral: () => add(null, () => picker.take({ owner: ownerOf(null) })),
    pick: (questionId, source) =>
      add(questionId, () => {
        const asked = { owner: ownerOf(questionId) };
        return source === 'camera' ? picker.take(asked) : picker.choose(asked);
      }),

    async sendWaiting() {
      const record = exam.record.now;
      if (!record?.canUpload || record.needsStart || exam.busy.now || isSending()) return;
      tell(wordOf(await sendAll()));
    },

    async giveUp(photo) {
      if (await confirm(page, QUESTION)) await outbox.drop(photo);
    },

    async removePage(pageId) {
      if (!(await confirm(page, QUESTION))) return;
      try {
        await calls.writtenRemovePage(exam.id, pageId);
        await exam.load();
      } catch (failure) {
        // Perhaps only the answer was lost.
        const record = await exam.look().catch(() => null);
        if (!record || hasPage(record, pageId)) tell(Api.errorMessage(failure));
      }
    },

    async handIn() {
      if (exam.busy.now || picking.now || isSending()) return;
      let without: readonly WaitingPhoto[] = [];
      await exam.submit(async () => {
        const isReadyNow = await isReady();
        without = outbox.waiting.now;
        return isReadyNow;
      });
      if (exam.record.now?.handedIn) for (const photo of without) await outbox.drop(photo);
    },

    async recoverLostPhotos() {
      if (!page.shown) return;
      const record = exam.record.now;
      recovering = takeLost(record);
      await recovering;
      if (record) return photos.sendWaiting();
      // The line may be the reason: the photos wait until it is back.
      const stop = exam.record.watch(() => {
        stop();
        void photos.recoverLostPhotos();
      });
    },
  };
  return photos;
}
