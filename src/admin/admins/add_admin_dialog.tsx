/*
 * Finds an account by mobile number or e-mail address and then either grants it the
 * administrator's role or opens a new account that has it. The search holds what is typed and its
 * answer, and that answer decides which fields, button and request the dialog offers. Both paths
 * ask for the acting administrator's own password and end in `close` with a report. A refusal or
 * failed request ends `add` before `close`, so the dialog stays open with what was typed.
 */
import { useState } from 'react';
import { AdminsDeskApi } from '../../api/desks/admins_calls';
import { Button } from '../../kit/look/button';
import { asFlag, asInt, asMap, asText, type JsonMap } from '../../util/parse';
import { PASSWORD_RULE } from '../../util/password';
import { newRow, SureRequest } from '../../util/sure_request';
import { ContactRow, FoundAccount, useAccountSearch } from '../shared/accounts/account_search';
import { isAccountOf, type NewAccount } from '../shared/accounts/new_account';
import { NewAccountFields } from '../shared/accounts/new_account_fields';
import { needOwnPassword, OwnPasswordField } from '../shared/accounts/own_password_field';
import { useDialogWork } from '../shared/dialogs/dialog_work';
import { WorkDialog } from '../shared/dialogs/work_dialog';
import { newAdminBody } from './new_admin';

interface Props {
  /** Closes with what to tell the new administrator, or with nothing where none was added. */
  close: (report?: string) => void;
}

/**
 * Opens an administrator's account, once: after a lost answer the list of administrators tells whether it is
 * there.
 */
const creation = () =>
  new SureRequest(
    AdminsDeskApi.adminAdminCreate,
    newRow<JsonMap>(async () => (await AdminsDeskApi.adminAdmins()).admins, isAccountOf),
  );

/** Makes an administrator of whoever has a mobile number or e-mail address, or opens an account. */
export function AddAdminDialog({ close }: Props) {
  const work = useDialogWork();
  const [ownPassword, setOwnPassword] = useState('');
  const search = useAccountSearch(work, AdminsDeskApi.adminAdminLookup);
  const { typed } = search;
  // Three cases matter below: undefined while there is no answer, null where the search found
  // nobody, and a map where an account exists.
  const account = search.answer?.account;
  // Kept in state so that pressing again after a failure goes through the same `SureRequest`. One
  // made on each render would know nothing of the earlier attempt.
  const [creating] = useState(creation);
  // Null allows opening an account, and a found one must be neither administrator nor blocked.
  // While undefined, this is falsy, so button and password field stay hidden.
  const canAdd =
    account === null || (account && !asFlag(account.is_admin) && !asFlag(account.blocked));

  const add = () =>
    work.run(async () => {
      // Both checks throw before anything is sent, the new account's fields first and one's own
      // password second.
      const body = account ? null : newAdminBody(typed);
      needOwnPassword(ownPassword);
      if (!body) return close(await grant(asMap(account), ownPassword));
      const { reply, found } = await creating.send({ ...body, current_password: ownPassword });
      // `found` is the new administrator's row from the list, and it goes before the reply, which
      // may be missing.
      close(reportOn(found ?? asMap(reply?.admin), typed));
    });

  return (
    <WorkDialog
      title="নতুন অ্যাডমিন যোগ"
      width={480}
      work={work}
      onSubmit={add}
      byEnter
      onCancel={() => close()}
      action={
        canAdd && (
          <Button submit fit disabled={work.busy}>
            {work.busy ? 'হচ্ছে…' : account ? 'অ্যাডমিন বানান' : 'অ্যাকাউন্ট খুলে অ্যাডমিন বানান'}
          </Button>
        )
      }
    >
      <ContactRow of={search} work={work} />
      {account && <FoundAccount account={account} note={noteOn(account)} />}
      {account === null && (
        <NewAccountFields
          typed={typed}
          set={search.set}
          about="এই নম্বর/ইমেইলে কোনো অ্যাকাউন্ট নেই — নতুন অ্যাকাউন্ট খুলে অ্যাডমিন বানান:"
          mobile="মোবাইল নম্বর (লগইন)"
          email={{
            label: 'ইমেইল (ঐচ্ছিক)',
            helper: 'থাকলে লগইনের OTP ইমেইলে যায় (ফ্রি); না থাকলে SMS-এ',
          }}
          password={{
            label: 'নতুন অ্যাডমিনের পাসওয়ার্ড',
            helper: `${PASSWORD_RULE} — তাঁকে জানিয়ে দেবেন`,
          }}
        />
      )}
      {canAdd && <OwnPasswordField value={ownPassword} onChange={setOwnPassword} />}
    </WorkDialog>
  );
}

/**
 * Being an administrator is told first, so an account that is also blocked gets only that note.
 */
function noteOn(account: JsonMap): string {
  if (asFlag(account.is_admin)) return 'ইনি আগে থেকেই অ্যাডমিন — কিছু করতে হবে না।';
  return asFlag(account.blocked)
    ? 'অ্যাকাউন্টটি ব্লক করা — আগে শিক্ষার্থীর প্রোফাইল থেকে ব্লক তুলুন।'
    : 'এই অ্যাকাউন্টটিকে অ্যাডমিন বানানো হবে। নাম-পাসওয়ার্ড তাঁর আগেরটাই থাকবে।';
}

/**
 * Falls back on what was typed for a name or mobile number that the record lacks.
 */
const reportOn = ({ name, mobile }: JsonMap, typed: NewAccount): string =>
  `নতুন অ্যাডমিন ${asText(name ?? typed.name.trim())} যোগ হয়েছে। তাঁকে জানিয়ে দিন — লগইন: ${asText(mobile ?? typed.mobile)}, পাসওয়ার্ড: যেটা আপনি দিলেন। পাসওয়ার্ডের পরে তাঁর ইমেইলে (না থাকলে মোবাইলে) একটা OTP যাবে।`;

async function grant({ id, name }: JsonMap, ownPassword: string): Promise<string> {
  await AdminsDeskApi.adminAdminGrant(asInt(id) ?? 0, ownPassword);
  return `${asText(name)} এখন অ্যাডমিন। লগইনে পাসওয়ার্ডের পরে তাঁর ইমেইলে (না থাকলে মোবাইলে) একটা OTP যাবে।`;
}
