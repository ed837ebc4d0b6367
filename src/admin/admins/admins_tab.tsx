/*
 * Lists the administrators and lets one add or remove them. Adding opens a dialog that resolves to
 * a report, and removing goes through a shared confirmation; both end in the one `notice` above
 * the list. The list is loaded once when the tab is mounted and drawn by `DeskPage`, which also
 * offers the retry.
 */
import { UserPlus } from 'lucide-react';
import { useState } from 'react';
import { AdminsDeskApi } from '../../api/desks/admins_calls';
import { Button } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { asFlag, asRecords, asText, type RecordMap } from '../../util/parse';
import { confirmRevokeAdmin } from '../shared/accounts/admin_role';
import { DeskNotice } from '../shared/desk_notice';
import { DeskPage } from '../shared/desk_page';
import { AddAdminDialog } from './add_admin_dialog';
import { AdminCard } from './admin_card';

/** Who may see and change everything, and how one becomes it. */
export function AdminTeamTab() {
  const page = usePage();
  // Empty means that no notice is shown. A later report replaces the earlier one, as adding and
  // removing share it.
  const [notice, setNotice] = useState('');
  const admins = useLoad(async () => asRecords((await AdminsDeskApi.adminAdmins()).admins), []);

  const add = async () => {
    // The dialog's `close` is what resolves this promise. Cancelling calls it without a report, so
    // an earlier notice stays as it was.
    const report = await page.dialog<string>((close) => <AddAdminDialog close={close} />);
    if (report) setNotice(report);
  };
  // Sends no request of its own: `confirmRevokeAdmin` has to resolve truthy before the removal is
  // told as done.
  const remove = async (admin: RecordMap) => {
    if (!(await confirmRevokeAdmin(page, admin))) return;
    setNotice(`${asText(admin.name)} আর অ্যাডমিন নন — অ্যাকাউন্টটা শিক্ষার্থী হিসেবে থেকে গেল।`);
  };

  // The row with `is_me` gets no `onRemove`, which keeps one from removing oneself here.
  return (
    <DeskPage of={admins} retry>
      {(list) => (
        <Column gap={12}>
          <Text heading={2}>{`অ্যাডমিন (${bn(list.length)} জন)`}</Text>
          <Text color="muted">
            অ্যাডমিনরা পুরো প্যানেল দেখতে ও বদলাতে পারেন — টাকা, শিক্ষার্থী, পরীক্ষা সব। শুধু লিখিত খাতা দেখানোর জন্য
            কাউকে চাইলে অ্যাডমিন নয়, "লিখিত খাতা › শিক্ষক" থেকে শিক্ষক যোগ করুন।
          </Text>
          <DeskNotice text={notice} onClose={() => setNotice('')} />
          <Button icon={<UserPlus size={20} />} onPress={add}>
            নতুন অ্যাডমিন যোগ করুন
          </Button>
          <Text note>
            মোবাইল নম্বর বা ইমেইল দিন — অ্যাকাউন্ট থাকলে সেটাকেই অ্যাডমিন বানানো যাবে, না থাকলে এখান থেকেই নতুন অ্যাকাউন্ট
            খোলা যাবে। শিক্ষার্থীর প্রোফাইল থেকেও "অ্যাডমিন বানান" চাপা যায়।
          </Text>
          <Cards gap={10}>
            {list.map((admin) => (
              <AdminCard
                key={admin.id}
                admin={admin}
                onRemove={asFlag(admin.is_me) ? undefined : () => remove(admin)}
              />
            ))}
          </Cards>
        </Column>
      )}
    </DeskPage>
  );
}
