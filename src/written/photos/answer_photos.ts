import { Api } from '../../api/api';
import { WrittenApi } from '../../api/written_calls';
import { camera, type Photo } from '../../device/camera';
import { confirm } from '../../kit/layers/dialog';
import { showSnack } from '../../kit/layers/messenger';
import type { PageRoute } from '../../kit/page/navigator';
import { asMap, asText, type JsonMap } from '../../util/parse';
import type { WrittenExam } from '../written_exam';

/** What the page's buttons do with photos of the script. Each tells itself what went wrong. */
export interface AnswerPhotos {
  /** Several photos from the gallery, for the whole script. */
  pickMany(): Promise<void>;
  /** One photo with the camera, for the whole script. */
  shootGeneral(): Promise<void>;
  /** One photo for one question. */
  pick(questionId: number, source: 'camera' | 'gallery'): Promise<void>;
  /** Asks first. */
  removePage(pageId: number): Promise<void>;
  /** Photos that came back after the system had ended the client. */
  recoverLostPhotos(): Promise<void>;
}

/** What the backend finds wrong with a photo, while it can still be taken again. */
const FLAWS: Record<string, string> = {
  BLUR: 'ছবিটা একটু ঝাপসা মনে হচ্ছে — শিক্ষক পড়তে না পারলে নম্বর কম পড়তে পারে।',
  DARK: 'ছবিটা অন্ধকার — আলোতে আবার তুলে দিলে ভালো হয়।',
  TINY: 'ছবিটা ছোট — লেখা পড়া কঠিন হতে পারে।',
};

const flawOf = (reply: JsonMap): string | undefined =>
  FLAWS[asText(asMap(reply.page).quality_flag)];

/** How many pages have arrived for a question, or for the whole script, as far as is known. */
function pagesOf({ record: { now: record } }: WrittenExam, questionId: number | null): number {
  if (questionId === null) return record?.generalPages.length ?? 0;
  return record?.questions.find(({ id }) => id === questionId)?.pages.length ?? 0;
}

/** Takes the photos of one exam's script and sends them. */
export function answerPhotos(
  exam: WrittenExam,
  page: PageRoute,
  calls = WrittenApi,
  picker = camera,
): AnswerPhotos {
  const tell = (text: string) => {
    if (page.shown) showSnack(text);
  };
  /** Another exam, or another person on this phone, never gets these photos. */
  const mine = () => ({ owner: `${Api.userId ?? 0}-${exam.id}` });

  async function send(
    photo: Photo,
    questionId: number | null,
    onProgress?: (sent: number, total: number) => void,
  ): Promise<JsonMap> {
    const file = await photo.read();
    const bytes = new Uint8Array(await file.arrayBuffer());
    const name = file.name || 'page.jpg';
    const reply = await calls.writtenUploadPage(exam.id, questionId, bytes, name, onProgress);
    photo.drop();
    return reply;
  }

  /** One photo after the other, so that the pages keep their order; the first failure ends it. */
  async function sendScript(photos: Photo[]): Promise<void> {
    const pagesBefore = pagesOf(exam, null);
    let sent = 0;
    let flaw: string | undefined;
    let failure: string | undefined;
    for (const photo of photos) {
      if (!page.shown) return;
      exam.generalProgress.now = { current: sent + 1, total: photos.length };
      try {
        const reply = await send(photo, null);
        sent += 1;
        flaw ??= flawOf(reply);
      } catch (reason) {
        failure = Api.errorMessage(reason);
        break;
      }
    }
    if (!page.shown) return;
    await exam.load();
    exam.generalProgress.now = null;
    // A page may have arrived though its reply did not: nobody should send it again.
    if (failure !== undefined && pagesOf(exam, null) - pagesBefore > sent) sent += 1;
    if (failure !== undefined && sent < photos.length) {
      // Without a new record nobody knows how many they are.
      const isKnown = exam.error.now === null;
      tell(isKnown && sent > 0 ? `${sent} টি ছবি উঠেছে, তারপর থেমে গেছে: ${failure}` : failure);
    } else if (flaw) tell(flaw);
    else if (photos.length > 1) tell(`${sent} টি ছবি উঠেছে।`);
  }

  let running = Promise.resolve();
  /** Photos that come while others are on their way wait for them. */
  function sendInTurn(photos: Photo[]): Promise<void> {
    if (photos.length === 0) return running;
    running = running
      .then(() => sendScript(photos))
      .finally(() => {
        for (const photo of photos) photo.drop();
      });
    return running;
  }

  async function addToScript(pick: () => Promise<Photo[]>): Promise<void> {
    if (exam.busy.now || exam.generalProgress.now) return;
    await page.attempt(async () => sendInTurn(await pick()));
  }

  async function sendForQuestion(photo: Photo, questionId: number): Promise<void> {
    const show = (sent: number | null) => {
      if (page.shown) exam.setQuestionProgress(questionId, sent);
    };
    show(0);
    const pagesBefore = pagesOf(exam, questionId);
    let flaw: string | undefined;
    let failure: string | undefined;
    try {
      const reply = await send(photo, questionId, (sent, total) => {
        if (total > 0) show(sent / total);
      });
      flaw = flawOf(reply);
    } catch (reason) {
      failure = Api.errorMessage(reason);
    }
    photo.drop();
    if (!page.shown) return;
    await exam.load();
    show(null);
    const hasArrived = pagesOf(exam, questionId) > pagesBefore;
    if (failure !== undefined && !hasArrived) tell(failure);
    else if (flaw) tell(flaw);
  }

  const photos: AnswerPhotos = {
    pickMany: () => addToScript(() => picker.choose({ ...mine(), several: true })),
    shootGeneral: () => addToScript(() => picker.take(mine())),

    async pick(questionId, source) {
      if (exam.busy.now) return;
      await page.attempt(async () => {
        const [photo] = await (source === 'camera' ? picker.take(mine()) : picker.choose(mine()));
        if (photo) await sendForQuestion(photo, questionId);
      });
    },

    async removePage(pageId) {
      const isSure = await confirm(page, {
        title: 'ছবিটি মুছে ফেলবেন?',
        text: 'মুছে ফেললে আবার তুলে দিতে হবে।',
        no: 'না',
        yes: 'মুছুন',
        danger: true,
      });
      if (!isSure) return;
      const isGone = await page.attempt(() => calls.writtenRemovePage(exam.id, pageId));
      await (isGone ? exam.load() : exam.lookAgain());
    },

    async recoverLostPhotos() {
      if (!page.shown) return;
      const record = exam.record.now;
      if (!record) {
        // The line may be the reason: the photos wait until it is back.
        const stop = exam.record.watch(() => {
          stop();
          void photos.recoverLostPhotos();
        });
        return;
      }
      const lost = await picker.lost(mine()).catch(() => []);
      if (record.canUpload && record.generalMaxPages !== null) await sendInTurn(lost);
      else for (const photo of lost) photo.drop();
    },
  };
  return photos;
}
