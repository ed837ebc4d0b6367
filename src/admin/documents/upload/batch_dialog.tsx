/*
 * Follows the state of one `PdfBatch` and draws either the progress of the file on its way or the
 * result. Trying again calls `run` on the same batch, whose next progress turns the open dialog
 * from the result back to the bar. So one dialog serves all tries, and the batch itself remembers
 * which files are done.
 */
import { RotateCw } from 'lucide-react';
import { useContext } from 'react';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { ProgressBar } from '../../../kit/look/progress_bar';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { LayerContext, useDismissal } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import { pdfMb } from '../../../widgets/pdf/file_size';
import { dialogWidth } from '../../shared/dialogs/dialog_width';
import { LineNote } from './line_note';
import { type BatchEnd, type BulkProgress, fraction, type PdfBatch } from './pdf_batch';

/** Files that were picked with the others, and are not sent. */
export interface LeftOut {
  /**
   * Only names are kept, as these files never become part of the batch: trying again doesn't touch
   * them.
   */
  names: readonly string[];
  /** Why, each with how many: "2 টি …". */
  reasons: readonly string[];
}

interface Props {
  batch: PdfBatch;
  leftOut: LeftOut;
  /** Sends the files that have not arrived yet. */
  run: () => Promise<void>;
}

/** Shows how far many uploads are, and then their result until it is closed. */
export function BatchDialog({ batch, leftOut, run }: Props) {
  const state = useValue(batch.state);
  // Only `BulkProgress` has `sent`, so this key tells the two states apart, for TypeScript too.
  const isRunning = 'sent' in state;
  // Stands before the early return, since React needs the same hooks in each render. Dismissal is
  // allowed again as soon as the result is there.
  useDismissal({ allowed: !isRunning });
  if (isRunning) return <Running progress={state} />;
  return <Ended end={state} batch={batch} leftOut={leftOut} run={run} />;
}

/**
 * `index` starts at 0, hence the + 1. `count` covers this run only: when one of three files
 * failed, the next try shows 1 / 1.
 */
const Running = ({ progress }: { progress: BulkProgress }) => (
  <Dialog title="আপলোড হচ্ছে…" width={dialogWidth(380)}>
    <Column gap={10} align="center" padding={[0, 0, 14, 0]}>
      <ProgressBar value={fraction(progress)} height={6} />
      <Text weight={700}>{`${bn(progress.index + 1)} / ${bn(progress.count)} টি ফাইল`}</Text>
      <Text lines={1} align="center">
        {progress.name}
      </Text>
      <Text note>{`${pdfMb(progress.sent)} / ${pdfMb(progress.size)}`}</Text>
      <LineNote align="center">বড় ফাইলে সময় লাগতে পারে — পাতা ছাড়বেন না।</LineNote>
    </Column>
  </Dialog>
);

/**
 * Counts over all tries: with three files, `added` is 2 after one failure and 3 once the second
 * try succeeds.
 */
function Ended({ end, batch, leftOut, run }: Props & { end: BatchEnd }) {
  // Has to be rendered inside a layer, because `close` comes from this context.
  const layer = useContext(LayerContext)!;
  const { added, failed } = end;
  const parts = [
    `${added} টি ফাইল যোগ হয়েছে`,
    batch.isDownloadable ? 'ডাউনলোড খোলা' : 'শুধু ভিউ',
    failed.length > 0 && `${failed.length} টি ব্যর্থ`,
    ...leftOut.reasons,
  ];
  return (
    <Dialog
      title={failed.length > 0 ? 'কিছু ফাইল ওঠেনি' : 'আপলোড শেষ'}
      width={dialogWidth(380)}
      actions={
        <>
          <Button kind={failed.length > 0 ? 'text' : 'filled'} fit onPress={() => layer.close()}>
            ঠিক আছে
          </Button>
          {failed.length > 0 && (
            <Button fit icon={<RotateCw size={18} />} onPress={() => run()}>
              আবার চেষ্টা
            </Button>
          )}
        </>
      }
    >
      <Column gap={12}>
        <Text>{parts.filter(Boolean).join(' • ')}</Text>
        {failed.map(({ name, why }, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two files may have one name
          <Column key={at} gap={2}>
            <Text weight={600}>{name}</Text>
            <Text note color="error">
              {why}
            </Text>
          </Column>
        ))}
        {leftOut.names.length > 0 && <Text note>{`বাদ: ${leftOut.names.join(', ')}`}</Text>}
      </Column>
    </Dialog>
  );
}
