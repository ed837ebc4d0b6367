/*
 * Grants or revokes the administrator role once the person doing it has typed their own password.
 * `AdminRoleButton` picks the direction from the account's flag, and either one hands a `Question`
 * to `confirmWithPassword`, which opens `PasswordDialog` and waits for it. The backend call runs
 * inside the dialog, so a true answer means that the change has gone through, not merely that
 * somebody agreed to it.
 */
import { ShieldMinus, ShieldUser } from 'lucide-react';
import { useState } from 'react';
import { AdminsDeskApi } from '../../../api/desks/admins_calls';
import { Button } from '../../../kit/look/button';
import { Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { PageRoute } from '../../../kit/page/navigator';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asInt, asText, type JsonMap } from '../../../util/parse';
import { useDialogWork } from '../dialogs/dialog_work';
import { WorkDialog } from '../dialogs/work_dialog';
import { needOwnPassword, OwnPasswordField } from './own_password_field';

/**
 * What differs between granting and revoking; the password field and the handling of the work are
 * shared.
 */
interface Question {
  title: string;
  text: string;
  action: string;
  danger?: boolean;
  /** Does it, with the administrator's own password. */
  change: (password: string) => Promise<unknown>;
}

/** Asks for the password and answers whether the change was made. */
async function confirmWithPassword(page: PageRoute, question: Question): Promise<boolean> {
  const done = await page.dialog<boolean>((close) => (
    <PasswordDialog {...question} close={close} />
  ));
  // Anything but true, such as a dialog that ends without an answer, counts as not changed.
  return done === true;
}

function PasswordDialog(props: Question & { close: (done: boolean) => void }) {
  const [password, setPassword] = useState('');
  const work = useDialogWork();
  const confirm = () =>
    work.run(async () => {
      // The order matters. The result of `needOwnPassword` is not used, so it can stop the change
      // only by throwing, and it has to do so before the request. If it throws or `change`
      // rejects, `close(true)` is never reached and the caller is not told of a change that did
      // not happen.
      needOwnPassword(password);
      await props.change(password);
      props.close(true);
    });
  return (
    <WorkDialog
      title={props.title}
      width={440}
      work={work}
      onSubmit={confirm}
      byEnter
      onCancel={() => props.close(false)}
      action={
        <Button submit fit kind={props.danger ? 'danger' : 'filled'} disabled={work.busy}>
          {work.busy ? 'হচ্ছে…' : props.action}
        </Button>
      }
    >
      <Text>{props.text}</Text>
      <OwnPasswordField value={password} onChange={setPassword} autoFocus />
    </WorkDialog>
  );
}

/**
 * Keeps the dialog titles readable for an account without a name.
 */
const nameOf = ({ name }: JsonMap) => asText(name) || 'এই অ্যাকাউন্ট';
const idOf = ({ id }: JsonMap) => asInt(id) ?? 0;

const confirmGrantAdmin = (page: PageRoute, account: JsonMap) =>
  confirmWithPassword(page, {
    title: `${nameOf(account)}-কে অ্যাডমিন বানাবেন?`,
    text: 'অ্যাডমিন পুরো প্যানেল দেখতে ও বদলাতে পারবেন — টাকা, শিক্ষার্থী, পরীক্ষা সব। লগইনে পাসওয়ার্ডের পরে তাঁর ইমেইলে (না থাকলে মোবাইলে) একটা OTP যাবে।',
    action: 'অ্যাডমিন বানান',
    change: (password) => AdminsDeskApi.adminAdminGrant(idOf(account), password),
  });

/**
 * Unlike granting, this sets `danger`, which gives the confirming button its other kind.
 */
export const confirmRevokeAdmin = (page: PageRoute, account: JsonMap) =>
  confirmWithPassword(page, {
    title: `${nameOf(account)}-কে অ্যাডমিন থেকে বাদ দেবেন?`,
    text: 'তিনি সাথে সাথে অ্যাডমিন প্যানেলে আর ঢুকতে পারবেন না। অ্যাকাউন্টটা শিক্ষার্থী হিসেবে থেকে যাবে — পরে আবার অ্যাডমিন বানানো যাবে।',
    action: 'বাদ দিন',
    danger: true,
    change: (password) => AdminsDeskApi.adminAdminRevoke(idOf(account), password),
  });

/** Makes somebody an administrator, or takes that away again. */
export function AdminRoleButton({ account }: { account: JsonMap }) {
  const page = usePage();
  // Read from the prop on each render. The answer of `confirm` is not used to update anything
  // here, so the label turns around only when the parent passes a newer account.
  const isAdmin = asFlag(account.is_admin);
  const Sign = isAdmin ? ShieldMinus : ShieldUser;
  const confirm = isAdmin ? confirmRevokeAdmin : confirmGrantAdmin;
  return (
    <Row>
      <Button
        kind="outlined"
        fit
        color={isAdmin ? 'error' : 'ink'}
        icon={<Sign size={18} />}
        onPress={() => confirm(page, account)}
      >
        {isAdmin ? 'অ্যাডমিন থেকে বাদ দিন' : 'অ্যাডমিন বানান'}
      </Button>
    </Row>
  );
}
