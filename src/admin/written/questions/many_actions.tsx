import type { PageRoute } from '../../../kit/page/navigator';
import { paperIn } from '../setup_record';
import type { WrittenSetup } from '../written_setup';
import { ManyQuestionsDialog } from './many_questions_dialog';
import { SlotsDialog } from './slots_dialog';
import { addedMany } from './use_many_questions';

/** Adds many questions at once. */
export async function addMany(page: PageRoute, setup: WrittenSetup): Promise<void> {
  const hasPaper = paperIn(setup.record).length > 0;
  const count = await page.dialog<string>(() => (
    <ManyQuestionsDialog setup={setup} hasPaper={hasPaper} />
  ));
  if (count !== undefined) await setup.added(addedMany(count));
}

/** Asks how many questions an uploaded paper has. `before` is a failure of the upload, which stays in sight. */
export async function addSlots(
  page: PageRoute,
  setup: WrittenSetup,
  before: string,
): Promise<void> {
  const count = await page.dialog<string>(() => <SlotsDialog setup={setup} />);
  if (count === undefined) return;
  const text = `${count} টি প্রশ্নের উত্তরের ঘর তৈরি হয়েছে।`;
  await setup.added(before ? `${before} ${text}` : text, before !== '');
}
