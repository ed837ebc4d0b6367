/*
 * Asks for a seat key in a dialog and redeems it to open a course. The dialog keeps four pieces of
 * state: the typed key, the error under the field, whether a request is running, and the request
 * itself. A success closes the dialog and shows a snack on the page; a failure stays inside the
 * dialog so the key can be corrected and sent again.
 */
import { useState } from 'react';
import { TextField } from '../../kit/fields/text_field';
import { CancelButton } from '../../kit/layers/cancel_button';
import { Dialog } from '../../kit/layers/dialog';
import { showSnack } from '../../kit/layers/messenger';
import { Button } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { PageRoute } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';
import { errorMessage } from '../../util/failure';
import { asText } from '../../util/parse';
import { unheardOr } from '../../util/sure_request';
import { redeemRequest } from './redeem_request';

/** Opens a course with the key of a seat that somebody else has bought. */
export const showRedeemSheet = (page: PageRoute): Promise<unknown> =>
  page.dialog((close) => <RedeemDialog close={() => close()} />);

function RedeemDialog({ close }: { close: () => void }) {
  const page = usePage();
  const [code, setCode] = useState('');
  const [failure, setFailure] = useState('');
  const [busy, setBusy] = useState(false);
  // The initializer runs once per opened dialog, so repeated presses send through the same
  // request. Making it in the render body would replace it whenever a letter is typed.
  const [request] = useState(() => unheardOr('key', redeemRequest));

  // Clears the old error first, so that a message from the last try does not stand beside the
  // running one.
  const redeem = async () => {
    setBusy(true);
    setFailure('');
    try {
      const { reply } = await request.send(code.trim());
      // busy is left set on success because the dialog is going away. The snack is skipped if the
      // page has gone in the meantime; without a reply, as after a lost answer, it uses the fixed
      // text.
      close();
      if (page.shown) showSnack(asText(reply?.message) || 'চালু হয়েছে');
    } catch (reason) {
      // The button must be released here, or the person could not try the key again.
      setFailure(errorMessage(reason));
      setBusy(false);
    }
  };

  return (
    <Dialog
      title="কী দিয়ে কোর্স চালু করুন"
      onSubmit={redeem}
      byEnter
      actions={
        <>
          <CancelButton onPress={close} />
          <Button kind="text" submit busy={false} disabled={busy}>
            {busy ? 'দেখা হচ্ছে…' : 'চালু করুন'}
          </Button>
        </>
      }
    >
      <Column gap={14}>
        <Text size={14} height={1.55}>
          যিনি গ্রুপ প্যাকেজটি কিনেছেন তিনি আপনাকে একটি কী দেবেন। সেটি এখানে লিখুন — কোর্সটি আপনার নম্বরে চালু
          হয়ে যাবে।
        </Text>
        <TextField
          label="কী"
          hint="KV-XXXX-XXXX"
          value={code}
          onChange={setCode}
          autoCapitalize="characters"
          autoFocus
          error={failure}
        />
      </Column>
    </Dialog>
  );
}
