/*
 * Puts a question with three answers and reports the chosen one through onDone. It neither sends
 * nor skips anything itself; what an answer leads to is up to the caller.
 */
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import type { MissedAnswer } from './script_total';

/** Asks, before a total goes out, about pages that nobody may have looked at. */
export function MissedPagesDialog(props: {
  /**
   * Page numbers as people count them, from 1: for [2, 3] the title says ২ and the text lists ২,
   * ৩.
   */
  missed: readonly number[];
  /**
   * Called from the three buttons only, each with its own answer.
   */
  onDone: (answer: MissedAnswer) => void;
}) {
  const { missed, onDone } = props;
  return (
    <Dialog
      title={`${bn(missed.length)}টা পাতা এখনো দেখা হয়নি`}
      actions={
        <>
          <Button kind="text" onPress={() => onDone('back')}>
            ফিরে দেখি
          </Button>
          <Button kind="outlined" fit onPress={() => onDone('leave')} data-key="partial-leave">
            অন্যের জন্য রাখুন
          </Button>
          <Button fit onPress={() => onDone('submit')} data-key="partial-submit">
            তবুও জমা দিন
          </Button>
        </>
      }
    >
      <div data-key="partial-dialog">
        <Text>
          {`পাতা ${bn(missed.join(', '))}-এ কোনো দাগ বা নম্বর নেই।\n\nবাকিটা অন্য শিক্ষক দেখবেন? তাহলে "অন্যের জন্য রাখুন" — আপনার দাগ/নম্বর থেকে যাবে, খাতার পাশে লেখা থাকবে কটা পাতা বাকি।`}
        </Text>
      </div>
    </Dialog>
  );
}
