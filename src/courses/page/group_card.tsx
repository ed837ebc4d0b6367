/*
 * Shows how many seats the person has bought and opens the group sheet of the course when pressed.
 */
import { Users } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { GroupSheet } from '../seats/group_sheet';
import { openToolSheet } from '../sheets/sheet_scaffold';
import { LinkCard } from './link_card';

/** For who has bought seats for others: the way to hand them out. */
export function GroupCard({ courseId, seatCount }: { courseId: number; seatCount: number }) {
  const page = usePage();
  // The count serves only the note on this card; the sheet is given just the course id.
  return (
    <LinkCard
      icon={<Icon of={Users} size={24} color="teal" />}
      title="আমার গ্রুপ"
      note={`${bn(seatCount)}টি আসন — নম্বর বসান বা কী পাঠান`}
      background="teal-wash"
      border="teal"
      onPress={() => openToolSheet(page, <GroupSheet courseId={courseId} />)}
    />
  );
}
