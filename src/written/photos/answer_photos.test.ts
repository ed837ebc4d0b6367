import { beforeEach, expect, test } from 'vitest';
import { scripted } from '../../api/scripted';
import { writtenCalls } from '../../api/written_calls';
import type { Photo } from '../../device/camera';
import { currentSnack } from '../../kit/layers/messenger';
import { PageRoute, rootNavigator } from '../../kit/page/navigator';
import type { JsonMap } from '../../util/parse';
import { WrittenExam } from '../written_exam';
import { answerPhotos } from './answer_photos';

beforeEach(() => {
  currentSnack.now = null;
});

/** What becomes of the next photos: a flaw, a line that breaks before the photo is there or after. */
type Fate = 'DARK' | 'BLUR' | 'odd' | 'lost' | 'arrived';

/** An exam whose script the test holds, and a gallery that gives photos by their names. */
function sit({ fates = [] as (Fate | null)[], event = {} as JsonMap, general = true } = {}) {
  const script: string[] = [];
  const shown: unknown[] = [];
  const owners: string[] = [];
  const dropped: string[] = [];
  const photo = (name: string): Photo => ({
    read: async () => new File([name], name),
    drop: () => void dropped.push(name),
  });
  const phone = { picked: [] as string[], lost: [] as string[] };
  const give = (names: string[]) => async (pick: { owner: string }) => {
    owners.push(pick.owner);
    return names.splice(0).map(photo);
  };
  const picker = { take: give(phone.picked), choose: give(phone.picked), lost: give(phone.lost) };

  const calls = {
    ...writtenCalls(scripted().api),
    writtenExam: async () => ({
      event,
      general_pages: script.map((_, id) => ({ id })),
      questions: [{ id: 3, pages: script.map((_, id) => ({ id })) }],
      general_max_pages: general ? 12 : null,
    }),
    writtenUploadPage: async (
      _: number,
      questionId: number | null,
      bytes: Uint8Array,
      name: string,
      onProgress?: (sent: number, total: number) => void,
    ) => {
      shown.push(questionId === null ? exam.generalProgress.now : name);
      onProgress?.(5, 0);
      onProgress?.(1, 4);
      if (questionId !== null) shown.push(exam.questionProgress.now.get(questionId));
      const fate = fates.shift();
      if (fate === 'lost') throw new Error('cut');
      script.push(new TextDecoder().decode(bytes));
      if (fate === 'arrived') throw new Error('cut');
      return fate === undefined ? {} : { page: { quality_flag: fate } };
    },
  };
  const page = new PageRoute(null, rootNavigator);
  const exam = new WrittenExam(
    7,
    { shown: true, tell: () => {}, openPaper: async () => {} },
    calls,
  );
  return {
    ...{ exam, page, phone, script, shown, owners, dropped },
    photos: answerPhotos(exam, page, calls, picker),
    told: () => currentSnack.now?.text,
  };
}

test.each<[photos: string, fates: (Fate | null)[], script: string, told: string | undefined]>([
  ['a', [], 'a', undefined],
  ['abc', [], 'abc', '3 টি ছবি উঠেছে।'],
  ['abc', [null, 'lost'], 'a', '1 টি ছবি উঠেছে, তারপর থেমে গেছে: ত্রুটি: cut'],
  ['abc', ['lost'], '', 'ত্রুটি: cut'],
  // Sent once more, it would be there twice.
  ['abc', [null, 'arrived'], 'ab', '2 টি ছবি উঠেছে, তারপর থেমে গেছে: ত্রুটি: cut'],
  ['ab', [null, 'arrived'], 'ab', '2 টি ছবি উঠেছে।'],
  ['a', ['arrived'], 'a', undefined],
  ['abc', [null, 'DARK', 'BLUR'], 'abc', 'ছবিটা অন্ধকার — আলোতে আবার তুলে দিলে ভালো হয়।'],
  ['abc', ['DARK', 'lost'], 'a', '1 টি ছবি উঠেছে, তারপর থেমে গেছে: ত্রুটি: cut'],
  ['a', ['odd'], 'a', undefined],
])('of %j with %j arrives %j', async (names, fates, script, told) => {
  const at = sit({ fates });
  await at.exam.load();
  at.phone.picked.push(...names);
  await at.photos.pickMany();
  expect(at.script.join('')).toBe(script);
  expect(at.told()).toBe(told);
  expect(at.shown[0]).toEqual({ current: 1, total: names.length });
  expect(at.exam.generalProgress.now).toBeNull();
  expect(new Set(at.dropped)).toEqual(new Set(names));
});

test('a question’s photo shows how much of it has been sent', async () => {
  const at = sit({ fates: ['BLUR', 'lost', 'arrived'] });
  at.phone.picked.push('a');
  await at.photos.pick(3, 'gallery');
  expect(at.shown).toEqual(['a', 0.25]);
  expect(at.told()).toContain('ঝাপসা');
  at.phone.picked.push('b');
  await at.photos.pick(3, 'camera');
  expect(at.told()).toBe('ত্রুটি: cut');
  expect(at.exam.questionProgress.now.size).toBe(0);

  // Only the reply is lost: the page is there, and nobody should send it again.
  currentSnack.now = null;
  at.phone.picked.push('c');
  await at.photos.pick(3, 'camera');
  expect(at.exam.record.now?.questions[0]?.pages).toHaveLength(2);
  expect(at.told()).toBeUndefined();
});

test('photos that come late go into their own exam, behind those on their way', async () => {
  const at = sit();
  at.phone.lost.push('a', 'b');
  // The line is still dead: they wait for the record.
  await at.photos.recoverLostPhotos();
  expect(at.phone.lost).toHaveLength(2);
  await at.exam.load();
  at.phone.picked.push('c');
  await at.photos.shootGeneral();
  expect(at.script.join('')).toBe('abc');
  expect(new Set(at.owners)).toEqual(new Set(['0-7']));
});

test.each([{ event: { closed: true } }, { general: false }])(
  'with %j nobody wants them',
  async (how) => {
    const at = sit(how);
    at.phone.lost.push('a');
    await at.exam.load();
    await at.photos.recoverLostPhotos();
    expect([at.script, at.dropped, at.told()]).toEqual([[], ['a'], undefined]);
  },
);

test('who leaves the page ends the sending without a word', async () => {
  const at = sit();
  at.phone.picked.push('a', 'b');
  const sending = at.photos.pickMany();
  at.page.end(undefined);
  await sending;
  expect([at.script.length, at.told()]).toEqual([0, undefined]);
});
