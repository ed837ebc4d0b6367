import { IdCard } from 'lucide-react';
import { StudentsDeskApi } from '../../../api/desks/students_calls';
import { Dialog } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Button, IconButton } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { useIsHere } from '../../../kit/page/is_here';
import type { PageRoute } from '../../../kit/page/navigator';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import { errorMessage } from '../../../util/failure';
import { AdminStudentProfileScreen } from '../../pages';

/** Opens a student's profile. The promise ends when it is closed. */
export const openStudentProfile = (page: PageRoute, id: number): Promise<unknown> =>
  page.push(<AdminStudentProfileScreen id={id} />);

interface Props {
  userId?: number | null;
  /** The number that the money came from. Whose account that is gets looked up. */
  senderNumber?: string | null;
}

/** Beside a payment: leads to the student who made it. */
export function StudentProfileButton({ userId, senderNumber }: Props) {
  const page = usePage();
  const isHere = useIsHere();
  if (userId == null && !senderNumber) return null;

  const open = async () => {
    const id = userId ?? (await findStudent(page, senderNumber ?? '', isHere));
    if (id !== null) void openStudentProfile(page, id);
  };
  return <IconButton icon={<IdCard size={20} />} label="শিক্ষার্থীর প্রোফাইল" onPress={open} />;
}

/**
 * Finds the account with this number. Where there are several, the person chooses one. Null where there is
 * none, or the person has left the page.
 */
async function findStudent(
  page: PageRoute,
  number: string,
  isHere: () => boolean,
): Promise<number | null> {
  if (!number.trim()) return null;
  let ids: number[];
  try {
    ids = await StudentsDeskApi.adminStudentIdsByMobile(number.trim());
  } catch (failure) {
    if (isHere()) showSnack(errorMessage(failure));
    return null;
  }
  if (!isHere()) return null;
  const [id] = ids;
  if (id === undefined) {
    showSnack(`${number} — এই নম্বরে কোনো অ্যাকাউন্ট পাওয়া যায়নি। টাকা অন্য কারও নম্বর থেকে এসেছে।`);
    return null;
  }
  if (ids.length === 1) return id;
  const chosen = await page.dialog<number>((close) => (
    <Dialog title={`${number} — ${bn(ids.length)}টি অ্যাকাউন্ট`}>
      <Column gap={8}>
        {ids.map((one) => (
          <Button key={one} kind="outlined" onPress={() => close(one)}>
            {`আইডি ${one}`}
          </Button>
        ))}
      </Column>
    </Dialog>
  ));
  return chosen !== undefined && isHere() ? chosen : null;
}
