import { useState } from 'react';
import { CourseApi } from '../../api/course_calls';
import { TextField } from '../../kit/fields/text_field';
import { CancelButton } from '../../kit/layers/cancel_button';
import { Dialog } from '../../kit/layers/dialog';
import { showSnack } from '../../kit/layers/messenger';
import { Button } from '../../kit/look/button';
import type { PageRoute } from '../../kit/page/navigator';
import { bn, isSameMobile } from '../../util/digits';
import { asRecords, asText, type RecordMap } from '../../util/parse';
import { SureRequest } from '../../util/sure_request';

/** Gives a seat to a mobile number. After a lost reply it has worked if the seat has that number. */
const assignment = (courseId: number, seat: RecordMap) =>
  new SureRequest((mobile: string) => CourseApi.assignSeat(courseId, seat.id, mobile), {
    read: async () => asRecords((await CourseApi.courseGroup(courseId)).seats),
    loaded: [seat],
    find: (mobile, now) => {
      const given = now.find(({ id }) => id === seat.id)?.mobile;
      return isSameMobile(asText(given), mobile) || null;
    },
  });

/** Asks whose seat it is. A number that the backend refuses stays, to be put right. */
export async function assignSeat(
  page: PageRoute,
  courseId: number,
  seat: RecordMap,
): Promise<void> {
  const request = assignment(courseId, seat);
  const told = await page.dialog<string>((close) => (
    <AssignDialog
      seat={seat}
      close={close}
      send={async (mobile) => {
        const { reply } = await request.send(mobile);
        close(asText(reply?.message) || 'বসানো হয়েছে');
      }}
    />
  ));
  if (told !== undefined) showSnack(told);
}

function AssignDialog(props: {
  seat: RecordMap;
  close: () => void;
  send: (mobile: string) => Promise<void>;
}) {
  const { seat, close, send } = props;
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
