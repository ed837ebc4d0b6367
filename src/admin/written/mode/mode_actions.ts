import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { pickMoment } from '../../../kit/pickers/pickers';
import { DAY, localIso } from '../../../util/dates';
import { asMap, type JsonMap } from '../../../util/parse';
import { modeIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';

const OFF = {
  title: 'পরীক্ষাটি আবার শুধু MCQ করবেন?',
  text: 'লিখিত অংশটা শিক্ষার্থীরা আর দেখতে পাবে না।',
};

const ON = (mode: string) => ({
  title: `পরীক্ষাটিকে "${mode === 'WRITTEN' ? 'লিখিত' : 'মিশ্র'}" করবেন?`,
  text: 'লিখিত প্রশ্ন যোগ করার পর এটা শিক্ষার্থীদের "লিখিত পরীক্ষা" তালিকায় উঠবে, আর তারা খাতার ছবি তুলে জমা দিতে পারবে।',
});

/**
 * Sets whether an exam has multiple-choice questions, written ones or both. The questions of a part that is
 * switched off are kept.
 */
export async function setMode(page: PageRoute, setup: WrittenSetup, mode: string): Promise<void> {
  if (mode === modeIn(setup.record)) return;
  const question = mode === 'MCQ' ? OFF : ON(mode);
  const sure = await confirm(page, { ...question, no: 'না', yes: 'হ্যাঁ, বদলান' });
  if (!sure) return;
  await changeOne(page, setup, { mode });
}

/** Sets the moment until which photos can be uploaded, for an exam that has no number of minutes for that. */
export async function pickDeadline(page: PageRoute, setup: WrittenSetup): Promise<void> {
  const now = Date.now();
  const end = await pickMoment(page, {
    start: new Date(now),
    startTime: { hour: 23, minute: 59 },
    first: new Date(now - 30 * DAY),
    last: new Date(now + 365 * DAY),
    dismissedTime: 'nothing',
  });
  if (!end) return;
  await changeOne(page, setup, { upload_deadline: localIso(end) });
}

/**
 * Changes one rule. The request needs the others too, and these are read anew, as a colleague may have
 * changed them since the page was loaded.
 */
const changeOne = (page: PageRoute, setup: WrittenSetup, rule: JsonMap): Promise<boolean> =>
  page.attempt(async () => {
    const { event } = await setup.read();
    const { mode = null, upload_deadline = null, checking_deadline = null } = asMap(event);
    await setup.changeRules({ mode, upload_deadline, checking_deadline, ...rule });
  });
