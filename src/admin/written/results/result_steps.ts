/*
 * Carries out the steps that end the checking of an exam: publishing results, opening the merit
 * list and saving the mark sheet. Both publishing functions word their question from the record
 * that the setup already holds, and send only after a yes. The sending runs inside setup.once and
 * through setup.surely, which also gets a test that judges by a record whether the change has
 * happened. Then they tell the outcome and call setup.load. The mark sheet is fetched without a
 * question, and its failures are caught and told here.
 */
import { saveBytes } from '../../../device/files';
import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { errorMessage } from '../../../util/failure';
import { asFlag, asMap, asNum, asText, type JsonMap } from '../../../util/parse';
import type { PageSetup } from '../page_setup';
import { pendingIn } from './progress';

/**
 * A missing record or missing script counts give 0, so callers can subtract and compare without
 * checking for null.
 */
const publishedIn = (record: JsonMap | null): number =>
  asNum(asMap(asMap(record?.stats).scripts).published) ?? 0;

/** Shows students their marks. What is checked later is published by another press. */
export async function publishResults(page: PageRoute, setup: PageSetup): Promise<void> {
  const before = setup.record.now;
  const pending = pendingIn(before?.stats);
  const sure = await confirm(page, {
    title: 'ফল প্রকাশ করবেন?',
    text:
      pending < 1
        ? 'সব খাতা দেখা হয়ে গেছে। শিক্ষার্থীরা নম্বর ও মন্তব্য দেখতে পাবেন।'
        : `এখনো ${pending} টি উত্তর দেখা বাকি। শুধু **দেখা-শেষ** খাতাগুলোর ফল প্রকাশ হবে; বাকিগুলো পরে দেখে আবার প্রকাশ করলে যোগ হয়ে যাবে।`,
    no: 'না',
    yes: 'প্রকাশ করুন',
  });
  // Tested after the dialog, not before it, as the answer can take any length of time.
  if (!sure || !setup.isHere) return;
  // Kept outside send because two places write it: send takes the number from the answer, and the
  // test below works it out from a record.
  let published = '0';
  await setup.once(async () => {
    const send = async () => {
      published = asText((await setup.calls.adminWrittenPublish(setup.examId)).published) || '0';
    };
    // Without an answer: no script that is checked waits any more.
    await setup.surely(send, (now) => {
      const { checked } = asMap(asMap(now.stats).scripts);
      published = String(publishedIn(now) - publishedIn(before));
      // The null test has to come first: in a comparison null counts as 0, so a record without a
      // checked count would pass as finished.
      return asNum(checked) !== null && publishedIn(now) >= asNum(checked)!;
    });
    setup.say(`${published} টি খাতার ফল প্রকাশ হয়েছে।`);
    await setup.load();
  });
}

/** Opens the merit list to everybody, before it would open by itself. */
export async function publishMerit(page: PageRoute, setup: PageSetup): Promise<void> {
  const merit = asMap(setup.record.now?.merit);
  const pending = pendingIn(merit);
  const checked =
    pending < 1
      ? 'সব খাতা দেখা হয়ে গেছে।'
      : `এখনো ${pending} টি খাতা দেখা বাকি। ওগুলোর নম্বর পরে এলে তালিকায় যোগ হবে, অবস্থানও বদলাতে পারে।`;
  // Only an explicit false adds this warning; a record that doesn't have the field leaves it out.
  const running =
    merit.over === false
      ? '\n\nপরীক্ষার সময় এখনো শেষ হয়নি — যাঁরা এখনো লিখছেন তাঁরাও তালিকা দেখতে পাবেন।'
      : '';
  const sure = await confirm(page, {
    title: 'মেধাতালিকা এখনই প্রকাশ করবেন?',
    text: checked + running,
    no: 'না',
    yes: 'প্রকাশ করুন',
    'data-key': 'merit-publish-confirm',
  });
  if (!sure || !setup.isHere) return;
  await setup.once(async () => {
    // Stays empty if no answer arrives, and the message then falls back to the fixed sentence.
    let told = '';
    const send = async () => {
      told = asText((await setup.calls.adminWrittenMeritPublish(setup.examId)).message);
    };
    await setup.surely(send, (now) => asFlag(asMap(now.merit).published));
    setup.say(told || 'মেধাতালিকা প্রকাশ হলো।');
    await setup.load();
  });
}

/** Saves the sheet with everybody's marks where the person wants it. */
export async function saveMarkSheet(setup: PageSetup): Promise<void> {
  try {
    const sheet = await setup.calls.adminWrittenExport(setup.examId);
    // The message depends on what saveBytes answers, so that it doesn't speak of a file that
    // wasn't saved.
    if (await saveBytes(`marksheet-${setup.examId}.csv`, sheet)) {
      setup.say('মার্কশিট নামানো হয়েছে — Excel-এ খুলুন।');
    }
  } catch (failure) {
    setup.say(errorMessage(failure), true);
  }
}
