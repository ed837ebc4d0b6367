/*
 * Puts a mobile number on one seat through a dialog, then tells the outcome in a snack. assignSeat
 * makes the request and waits for the dialog's result, while AssignDialog holds the typed number
 * and passes it out through send. The text given to close is what travels from the dialog to the
 * snack.
 */
import { useState } from 'react';
import { TextField } from '../../kit/fields/text_field';
import { CancelButton } from '../../kit/layers/cancel_button';
import { Dialog } from '../../kit/layers/dialog';
import { showSnack } from '../../kit/layers/messenger';
import { Button } from '../../kit/look/button';
import type { PageRoute } from '../../kit/page/navigator';
import { bn } from '../../util/digits';
import { asText, type RecordMap } from '../../util/parse';
import { seatAssignment } from './seat_assignment';

/** Asks whose seat it is. A number that the backend refuses stays, to be put right. */
export async function assignSeat(
  page: PageRoute,
  courseId: number,
  seat: RecordMap,
): Promise<void> {
  // Made once, before the dialog opens, so another try after a failure goes through the same
  // request object and not a fresh one.
  const request = seatAssignment(courseId, seat);
  const told = await page.dialog<string>((close) => (
    <AssignDialog
      seat={seat}
      close={close}
      send={async (mobile) => {
        // A throw here skips close, so the dialog stays open. When a lost answer was settled by
        // reading the seats again there is no reply, and the fixed text below stands in.
        const { reply } = await request.send(mobile);
        close(asText(reply?.message) || 'বসানো হয়েছে');
      }}
    />
  ));
  // Cancel closes without a text, so told is undefined and no snack appears.
  if (told !== undefined) showSnack(told);
}

function AssignDialog(props: {
  seat: RecordMap;
  close: () => void;
  send: (mobile: string) => Promise<void>;
}) {
  const { seat, close, send } = props;
  // Starts from the number the seat already has, which lets the same dialog change one.
  const [mobile, setMobile] = useState(asText(seat.mobile).trim());
  return (
    <Dialog
      title={`${bn(seat.seat_no)} নং আসনের নম্বর`}
      onSubmit={() => send(mobile.trim())}
      actions={
        <>
          <CancelButton onPress={() => close()} />
          <Button kind="text" submit>
            বসান
          </Button>
        </>
      }
    >
      <TextField
        label="মোবাইল নম্বর"
        hint="01XXXXXXXXX"
        inputMode="tel"
        value={mobile}
        onChange={setMobile}
        autoFocus
        helper="এই নম্বরে কোর্সটি চালু হবে। ওই নম্বরে এখনো অ্যাকাউন্ট না থাকলেও চলবে — রেজিস্টার করলেই কোর্সটা খোলা পাবেন।"
      />
    </Dialog>
  );
}
