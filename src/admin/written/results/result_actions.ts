import { saveBytes } from '../../../device/files';
import { confirm } from '../../../kit/layers/dialog';
import type { PageRoute } from '../../../kit/page/navigator';
import { asFlag, asMap, asNum, asText, type JsonMap } from '../../../util/parse';
import type { WrittenSetup } from '../written_setup';
import { pendingIn } from './progress';

const publishedIn = (record: JsonMap): number =>
  asNum(asMap(asMap(record.stats).scripts).published) ?? 0;

/**
 * Reads the record anew for a question that names how much is still unchecked, as the page may have been open
 * for long. Null where that fails.
 */
async function newestOf(page: PageRoute, setup: WrittenSetup): Promise<JsonMap | null> {
  let record: JsonMap | null = null;
  await page.attempt(async () => {
    record = await setup.read();
  });
  return page.shown ? record : null;
}

/** Shows students their marks. What is checked later is published by another press. */
export async function publishResults(page: PageRoute, setup: WrittenSetup): Promise<void> {
  const record = await newestOf(page, setup);
  if (!record) return;
  const pending = pendingIn(record.stats);
  const sure = await confirm(page, {
    title: 'ফল প্রকাশ করবেন?',
    text:
      pending < 1
        ? 'সব খাতা দেখা হয়ে গেছে। শিক্ষার্থীরা নম্বর ও মন্তব্য দেখতে পাবেন।'
        : `এখনো ${pending} টি উত্তর দেখা বাকি। শুধু **দেখা-শেষ** খাতাগুলোর ফল প্রকাশ হবে; বাকিগুলো পরে দেখে আবার প্রকাশ করলে যোগ হয়ে যাবে।`,
    no: 'না',
    yes: 'প্রকাশ করুন',
  });
  if (!sure) return;
  await page.attempt(async () => {
    // Read again, as results can also be published by themselves meanwhile.
    const before = publishedIn(await setup.read());
    let published = '0';
    const send = async () => {
      published = asText((await setup.calls.adminWrittenPublish(setup.examId)).published) || '0';
    };
    // After a lost answer it has worked if more results are published than before.
    await setup.surely('results', send, (now) => {
      const more = publishedIn(now) - before;
      published = String(more);
      return more > 0;
    });
    setup.say(`${published} টি খাতার ফল প্রকাশ হয়েছে।`);
  });
}

/** Opens the merit list to everybody, before it would open by itself. */
export async function publishMerit(page: PageRoute, setup: WrittenSetup): Promise<void> {
  const record = await newestOf(page, setup);
  if (!record) return;
  const merit = asMap(record.merit);
  const pending = pendingIn(merit);
  const checked =
    pending < 1
      ? 'সব খাতা দেখা হয়ে গেছে।'
      : `এখনো ${pending} টি খাতা দেখা বাকি। ওগুলোর নম্বর পরে এলে তালিকায় যোগ হবে, অবস্থানও বদলাতে পারে।`;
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
  if (!sure) return;
  await page.attempt(async () => {
    let told = '';
    const send = async () => {
      told = asText((await setup.calls.adminWrittenMeritPublish(setup.examId)).message);
    };
    await setup.surely('merit list', send, (now) => asFlag(asMap(now.merit).published));
    setup.say(told || 'মেধাতালিকা প্রকাশ হলো।');
  });
}

/** Saves the sheet with everybody's marks where the person wants it. */
export async function saveMarkSheet(page: PageRoute, setup: WrittenSetup): Promise<void> {
  await page.attempt(async () => {
    const sheet = await setup.calls.adminWrittenExport(setup.examId);
    if (await saveBytes(`marksheet-${setup.examId}.csv`, sheet)) {
      setup.say('মার্কশিট নামানো হয়েছে — Excel-এ খুলুন।');
    }
  });
}
