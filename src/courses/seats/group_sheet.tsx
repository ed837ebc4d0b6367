/*
 * Loads the seats of one course's group and lists them under a line that counts how many are in
 * use. Loaded hands the finished list to the render function, which draws an empty notice or the
 * rows. Tapping a row's assign button leads to assignSeat, which opens its dialog over this
 * sheet's page.
 */
import { Users } from 'lucide-react';
import { CourseApi } from '../../api/course_calls';
import { Empty } from '../../kit/look/empty';
import { Text } from '../../kit/look/text';
import { Loaded, useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { asFlag, asRecords } from '../../util/parse';
import { SheetScaffold } from '../sheets/sheet_scaffold';
import { assignSeat } from './assign_seat';
import { SeatRow } from './seat_row';

/** The seats that somebody has bought of a course, to be handed out. */
export function GroupSheet({ courseId }: { courseId: number }) {
  const page = usePage();
  // The load depends on courseId, which is why it stands in the list: another course needs its own
  // seats.
  const seats = useLoad(
    async () => asRecords((await CourseApi.courseGroup(courseId)).seats),
    [courseId],
  );
  // With 5 seats of which 2 have is_taken set, the sentence reads 5 and 2. A seat without can_edit
  // gets no onAssign, and its row then leaves the assign button out.
  return (
    <SheetScaffold title="আমার গ্রুপ">
      <Loaded of={seats}>
        {(all) =>
          all.length === 0 ? (
            <Empty icon={<Users size={36} />}>কোনো আসন নেই</Empty>
          ) : (
            <>
              <Text size={14} height={1.6}>
                {`${bn(all.length)}টি আসনের মধ্যে ${bn(all.filter((seat) => asFlag(seat.is_taken)).length)}টি ব্যবহার হচ্ছে। বাকিদের নম্বর বসিয়ে দিন, অথবা "কী" কপি করে পাঠিয়ে দিন — তারা নিজের অ্যাকাউন্ট থেকে দিলেই কোর্স চালু হবে।`}
              </Text>
              {all.map((seat) => (
                <SeatRow
                  key={seat.id}
                  seat={seat}
                  onAssign={
                    asFlag(seat.can_edit) ? () => assignSeat(page, courseId, seat) : undefined
                  }
                />
              ))}
            </>
          )
        }
      </Loaded>
    </SheetScaffold>
  );
}
