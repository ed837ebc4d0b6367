/*
 * Edits the mobile number of one unclaimed seat in a dialog. The draft starts from the seat on the
 * card, and both buttons end in `give`, which saves through the record form, compares the number
 * held now with the one that was shown, updates the seat and closes the layer. They differ in what
 * they send: the typed text, or null together with a release. `work` spans the whole run and
 * disables the buttons while it is busy.
 */
import { useContext } from 'react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { TextField } from '../../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../../kit/fields/use_record_form';
import { Button } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { LayerContext } from '../../../kit/page/page_context';
import { ascii } from '../../../util/digits';
import { Refusal } from '../../../util/failure';
import { asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { useDialogWork } from '../../shared/dialogs/dialog_work';
import { WorkDialog } from '../../shared/dialogs/work_dialog';

/** Gives a seat to another number, or to nobody. Closes with the words for what was done. */
export function SeatForm({ seat }: { seat: RecordMap }) {
  // The `!` relies on the form being rendered inside a layer, as the seats screen does with
  // `page.dialog`.
  const layer = useContext(LayerContext)!;
  const work = useDialogWork();
  // `read` looks the seat up by id in a new list of stranded seats; `gone` is worded for a seat
  // that has left that list because somebody took it.
  const form = useRecordForm({
    known: seat,
    read: recordIn(seat.id, async () => (await CoursesDeskApi.adminStrandedSeats()).items),
    draftOf: (now: JsonMap = {}) => ({ mobile: asText(now.mobile) }),
    gone: 'আসনটি এখন আর খালি নেই — কেউ নিয়ে নিয়েছেন।',
  });
  /** Gives the seat to another number. Refused where it has been given to somebody else since it was shown. */
  const give = (to: (typed: string) => string | null, told: string) =>
    work.run(async () => {
      // Read before the save starts, so it is the number the user saw when pressing, not one
      // fetched meanwhile.
      const shown = asText(form.record?.mobile);
      await form.save(async ({ mobile }, now) => {
        // Null stands for a release. An empty string is still a change of number, to none.
        const next = to(ascii(mobile).trim());
        const holder = asText(now?.mobile);
        // With A shown and B typed, a seat that now holds C is refused. A means nothing has
        // changed, B is already what is wanted, and an empty holder has nobody to lose the seat,
        // so these three go through.
        if (holder && ![shown, next].includes(holder)) {
          throw new Refusal(`এর মধ্যে আসনটি ${holder} নম্বরে দেওয়া হয়েছে — তবু বদলাতে চাইলে আবার চাপুন।`);
        }
        // `release` is true for null alone: saving an empty field sends '' with false.
        await CoursesDeskApi.adminCourseSeatUpdate(seat.id, {
          mobile: next,
          release: next === null,
        });
      });
      // Reached after the update has gone through; a refusal or a failed call skips it, so the
      // dialog isn't closed.
      layer.close(told);
    });
  // An empty field is saved too: it takes the number off the seat.
  const save = () => give((typed) => typed, 'নম্বর সংরক্ষিত হলো');
  const release = () => give(() => null, 'আসনটি খালি করা হলো');
  return (
    <WorkDialog
      title={`আসন #${asText(seat.seat_no)} — ${asText(seat.course)}`}
      width={400}
      work={work}
      form={form}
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
        value={form.draft.mobile}
        onChange={form.set('mobile')}
      />
    </WorkDialog>
  );
}
