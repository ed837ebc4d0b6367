/*
 * Opens a dialog that asks for a reason and runs the removal with it. The server call is the
 * caller's: it comes in as `take`, the form runs it through `reason.sending`, and the result
 * closes the dialog and becomes the answer of `askRemoval`. Cancelling closes without a value, and
 * the comparison with `true` turns that into false, so callers get a plain yes or no.
 */
import { TextField } from '../../../kit/fields/text_field';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { PageRoute } from '../../../kit/page/navigator';
import { spacedMoney } from '../../../util/money';
import { asText, type JsonMap } from '../../../util/parse';
import { textLength } from '../../../util/text';
import { dialogWidth } from '../../shared/dialogs/dialog_width';
import { useKeptText } from '../../shared/dialogs/kept_text';
import { sentFigure } from '../../shared/figures';

/** Takes a payment out of the ledger; answers false where nothing was sent. */
type Take = (note: string) => Promise<boolean>;

/** Asks why a payment should leave the ledger, and takes it out. Answers whether it was. */
export const askRemoval = async (page: PageRoute, row: JsonMap, take: Take): Promise<boolean> =>
  (await page.dialog<boolean>((close) => <RemovalForm row={row} take={take} close={close} />)) ===
  true;

function RemovalForm(props: { row: JsonMap; take: Take; close: (isRemoved?: boolean) => void }) {
  const { row, take, close } = props;
  const kind = asText(row.kind);
  // The key under which the typed reason is kept. It needs the kind as well as the row id, or
  // payment 7 for a course and payment 7 for a plan would share one reason.
  const reason = useKeptText(`ledger-${kind}-${asText(row.row_id)}`);
  // `close` runs only once sending has ended well. If it rejects, the dialog stays open and the
  // reason is still there to be sent again.
  const remove = async () => close(await reason.sending(take));
  // The reason must have at least 2 characters after trimming: " a " counts as 1 and keeps the
  // button disabled, "ok" enables it. The red warning is for approved course payments, where
  // removal also cancels the seats bought with them.
  return (
    <Dialog
      title="লেনদেনটি খাতা থেকে সরাবেন?"
      width={dialogWidth(400)}
      onSubmit={remove}
      actions={
        <>
          <CancelButton label="থাক" onPress={() => close()} />
          <Button submit fit kind="danger" disabled={textLength(reason.field.value.trim()) < 2}>
            সরিয়ে দিন
          </Button>
        </>
      }
    >
      <Column gap={12}>
        <Text weight={600}>
          {[
            asText(row.kind_label),
            asText(row.target) || '—',
            spacedMoney(sentFigure(row.amount)),
          ].join(' • ')}
        </Text>
        <Text note>
          সারিটি হারাবে না — তালিকায় "মুছে ফেলা" হিসেবে কারণসহ থাকবে, তবে কোনো হিসাবে আর ধরা পড়বে না।
        </Text>
        {kind === 'COURSE' && row.status === 'APPROVED' && (
          <Text size={13.5} color="red">
            ⚠️ এটি অনুমোদিত কোর্স-পেমেন্ট — সরালে এই পেমেন্টে কেনা আসনগুলোও বাতিল হবে, অর্থাৎ কোর্সটি বন্ধ হয়ে
            যাবে।
          </Text>
        )}
        <TextField
          label="কেন সরাচ্ছেন?"
          hint="যেমন: টেস্ট করার সময় বসানো ডেমো পেমেন্ট"
          lines={[2, 4]}
          autoFocus
          {...reason.field}
        />
      </Column>
    </Dialog>
  );
}
