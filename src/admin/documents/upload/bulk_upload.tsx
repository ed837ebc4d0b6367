import { Download, Eye } from 'lucide-react';
import { pickFiles } from '../../../device/file_picker';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { openAboveAll, type PageRoute } from '../../../kit/page/navigator';
import { asOneChange } from '../../../util/changes';
import { asText, type RecordMap } from '../../../util/parse';
import { pdfMb } from '../../../widgets/pdf/file_size';
import { dialogWidth } from '../../shared/dialogs/dialog_width';
import { BatchDialog } from './batch_dialog';
import { PdfBatch } from './pdf_batch';
import { sorted } from './picked_files';
import { undisturbed } from './undisturbed';

interface Target {
  folder: RecordMap;
  /** The documents of the folder, as the page has loaded them. */
  documents: readonly RecordMap[] | undefined;
  /** The largest size of a file, in bytes. */
  limit: number;
}

/** Lets an administrator pick any number of PDFs, which then become documents of a folder. */
export async function bulkUpload(page: PageRoute, target: Target): Promise<void> {
  const { folder, documents, limit } = target;
  const picked = await pickFiles({ accept: '.pdf', multiple: true });
  if (picked.length === 0 || !page.shown) return;
  const { batch, tooLarge, unfit } = await sorted(picked, limit);
  const size = `${pdfMb(limit)}-এর বেশি`;
  if (batch.length === 0) {
    showSnack(
      unfit.length === 0
        ? `সব ফাইলই ${size} — আপলোড হয়নি`
        : `আপলোডের মতো PDF নেই — অন্য ধরনের, খালি বা ${size} ফাইল নেওয়া হয় না`,
    );
    return;
  }
  const isDownloadable = await askDownloadable(page, batch.length);
  if (isDownloadable === undefined || !page.shown) return;

  const place = { id: folder.id, category: asText(folder.category), documents };
  const work = new PdfBatch(batch, place, isDownloadable);
  const run = () => undisturbed(() => asOneChange(() => work.run()));
  const leftOut = {
    names: [...tooLarge, ...unfit].map(({ name }) => name),
    reasons: [
      tooLarge.length > 0 && `${tooLarge.length} টি ${size} বলে বাদ`,
      unfit.length > 0 && `${unfit.length} টি PDF নয় বা খালি বলে বাদ`,
    ].filter((reason) => reason !== false),
  };
  void run();
  // The dialog stands above all pages: its result can be read even after the session has ended and closed the
  // page.
  const progress = () => <BatchDialog batch={work} leftOut={leftOut} run={run} />;
  await openAboveAll('dialog', progress, { dismissible: 'back' });
}

/**
 * Asks whether students may download the files, once for all of them. Undefined where the upload was called
 * off.
 */
const askDownloadable = (page: PageRoute, count: number) =>
  page.dialog<boolean>((close) => (
    <Dialog
      title="ডাউনলোড করতে দেবেন?"
      width={dialogWidth(380)}
      actions={
        <>
          <CancelButton onPress={() => close()} />
          <Button kind="outlined" fit icon={<Eye size={18} />} onPress={() => close(false)}>
            শুধু ভিউ
          </Button>
          <Button fit icon={<Download size={18} />} onPress={() => close(true)}>
            ভিউ + ডাউনলোড
          </Button>
        </>
      }
    >
      <Text>
        {`${count} টি ফাইল আপলোড হবে।

শিক্ষার্থী সবসময় অ্যাপের ভেতরে পড়তে পারবে। ডাউনলোড বন্ধ রাখলে ডাউনলোড বোতামটাই থাকবে না।`}
      </Text>
    </Dialog>
  ));
