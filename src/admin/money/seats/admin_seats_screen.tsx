/*
 * Loads the seats that were paid for but not taken and lists them as cards under a note with their
 * number, or shows an empty state. `seats` is the shared state: the renewal mark in the head, the
 * refresh button and the `Loaded` body all work on it. Both forms, the one that adds seats to a
 * payment and the one that edits a seat, go through `open`, which waits for the dialog and shows
 * the text it closed with as a snack.
 */
import { Armchair, CirclePlus, RefreshCw } from 'lucide-react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { IconButton } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Loaded, useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { asRecords } from '../../../util/parse';
import { NoteBox } from '../../shared/note_box';
import { AddSeatsForm } from './add_seats_form';
import { SeatForm } from './seat_form';
import { StrandedSeat } from './stranded_seat';

/** Seats of group packages that were paid for and that nobody has, and the way to whoever they are for. */
export function AdminSeatsScreen() {
  const page = usePage();
  // The answer wraps the seats in `items`. Each row's id serves as its list key here and later
  // tells SeatForm which seat to read and update.
  const seats = useLoad(
    async () => asRecords((await CoursesDeskApi.adminStrandedSeats()).items),
    [],
  );
  /** Each form closes with what it has done. */
  const open = async (form: React.ReactNode) => {
    // Waits until the form closes. SeatForm closes without a value on cancel, so no snack appears
    // then; after a save it hands over its words, and the snack comes up once the dialog has
    // ended.
    const done = await page.dialog<string>(() => form);
    if (done) showSnack(done);
  };
  return (
    <Page
      title="গ্রুপ আসন"
      fill
      head={<Renewing of={seats} />}
      actions={
        <>
          <IconButton
            icon={<CirclePlus size={22} />}
            label="পেমেন্টে আসন যোগ"
            onPress={() => open(<AddSeatsForm />)}
          />
          <IconButton icon={<RefreshCw size={22} />} label="রিফ্রেশ" onPress={seats.pull} />
        </>
      }
    >
      <Loaded of={seats}>
        {(rows) =>
          rows.length > 0 ? (
            <ResponsiveCenter maxWidth={900} padding={16}>
              <Column gap={12}>
                <NoteBox>
                  {`${rows.length}টি আসনের টাকা এসেছে, কিন্তু ঐ নম্বরে এখনো কেউ অ্যাকাউন্ট খোলেননি বা কী redeem করেননি। নিচের বোতামে সরাসরি WhatsApp-এ কী পাঠিয়ে দিন।`}
                </NoteBox>
                <LongList>
                  {rows.map((seat) => (
                    <StrandedSeat
                      key={seat.id}
                      seat={seat}
                      onEdit={() => open(<SeatForm seat={seat} />)}
                    />
                  ))}
                </LongList>
              </Column>
            </ResponsiveCenter>
          ) : (
            <Empty icon={<Armchair size={40} />}>
              আটকে থাকা কোনো আসন নেই — কেনা প্রতিটি আসনেই কেউ না কেউ বসেছেন।
            </Empty>
          )
        }
      </Loaded>
    </Page>
  );
}
