import { useContext, useState } from 'react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { TextField } from '../../../kit/fields/text_field';
import { Button } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { LayerContext } from '../../../kit/page/page_context';
import { ascii } from '../../../util/digits';
import { asText, type RecordMap } from '../../../util/parse';
import { useDialogWork } from '../../shared/dialogs/dialog_work';
import { WorkDialog } from '../../shared/dialogs/work_dialog';

/** Gives a seat to another number, or to nobody. Closes with the words for what was done. */
export function SeatForm(props: {
  seat: RecordMap;
  /** Sends what gives it to this number, or to nobody. Answers false where nothing was sent. */
  onChange: (mobile: string, send: () => Promise<unknown>) => Promise<boolean>;
}) {
  const { seat, onChange } = props;
  const layer = useContext(LayerContext)!;
  const work = useDialogWork();
  const [mobile, setMobile] = useState(() => asText(seat.mobile));
  const change = (to: { mobile?: string; release: boolean }, told: string) =>
    work.run(async () => {
      const send = () => CoursesDeskApi.adminCourseSeatUpdate(seat.id, to);
      const isSent = await onChange(to.mobile ?? '', send);
      layer.close(isSent ? told : undefined);
    });
  // An emptied field is sent too: it takes the number away.
  const save = () => change({ mobile: ascii(mobile).trim(), release: false }, 'নম্বর সংরক্ষিত হলো');
  const release = () => change({ release: true }, 'আসনটি খালি করা হলো');
  return (
    <WorkDialog
      title={`আসন #${asText(seat.seat_no)} — ${asText(seat.course)}`}
      width={400}
      work={work}
      onSubmit={save}
      onCancel={() => layer.close()}
      cancel="থাক"
      action={
        <>
          <Button kind="text" color="red" disabled={work.busy} onPress={release}>
            আসন খালি করুন
          </Button>
          <Button submit fit disabled={work.busy}>
            সংরক্ষণ
          </Button>
        </>
      }
    >
      <Text note>
        নম্বর বদলালে আগের অ্যাকাউন্টের বাঁধনও ছেড়ে যাবে। নতুন নম্বরে অ্যাকাউন্ট থাকলে আসনটি সাথে সাথেই তাঁর হয়ে যাবে।
      </Text>
      <TextField
        label="মোবাইল নম্বর"
        hint="01XXXXXXXXX"
        inputMode="tel"
        value={mobile}
        onChange={setMobile}
      />
    </WorkDialog>
  );
}
