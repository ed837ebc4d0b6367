/*
 * Makes somebody a teacher in two steps: look up an account by its contact, then either promote it
 * or open a new one. The answer of the lookup steers the whole dialog, from the fields shown to
 * the request sent. Promoting calls the server directly, while opening an account goes through a
 * SureRequest, as a second account must not arise from a repeated attempt. Both ways end by
 * closing with a report for the new teacher.
 */
import { useState } from 'react';
import { TeachersDeskApi } from '../../api/desks/teachers_calls';
import { MultiChips } from '../../kit/fields/chips';
import { Button } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asFlag, asMap, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { PASSWORD_RULE } from '../../util/password';
import { newRow, SureRequest } from '../../util/sure_request';
import { ContactRow, FoundAccount, useAccountSearch } from '../shared/accounts/account_search';
import { isAccountOf } from '../shared/accounts/new_account';
import { NewAccountFields } from '../shared/accounts/new_account_fields';
import { useDialogWork } from '../shared/dialogs/dialog_work';
import { WorkDialog } from '../shared/dialogs/work_dialog';
import { EMAIL_LIKE, newTeacherBody } from './new_teacher';

interface Props {
  courses: readonly RecordMap[];
  /** Closes with what to tell the new teacher, or with nothing where none was added. */
  close: (report?: string) => void;
}

/** Opens a teacher's account, once: after a lost answer the list of teachers tells whether it is there. */
const creation = () =>
  new SureRequest(
    TeachersDeskApi.adminTeacherAdd,
    newRow<JsonMap>(async () => (await TeachersDeskApi.adminTeachers()).teachers, isAccountOf),
  );

/** Makes a teacher of whoever has a mobile number or e-mail address, or opens an account. */
export function AddTeacherDialog({ courses, close }: Props) {
  // Shared with the search, the contact row and the dialog, so a lookup and an adding show up as
  // the same busy state.
  const work = useDialogWork();
  // Optional: with none chosen, the request leaves course_ids out altogether.
  const [courseIds, setCourseIds] = useState<number[]>([]);
  const search = useAccountSearch(work, TeachersDeskApi.adminTeacherLookup);
  // Has three states: undefined before there is an answer, null when nobody has that contact, and
  // a map when an account was found. The code below tells null and undefined apart, so they
  // mustn't be merged.
  const account = search.answer?.account;
  // React calls creation for the first render and keeps its result, so a second press after a lost
  // answer reaches the same SureRequest. Building it during each render would lose what it knows
  // of the first attempt.
  const [creating] = useState(creation);
  // Needs a finished lookup. Null passes, because a new account can then be opened; a blocked
  // account doesn't, and noteOn says why.
  const canAdd = account !== undefined && !asFlag(account?.blocked);

  const add = () =>
    work.run(async () => {
      // A found account is named by its id alone, so nothing typed in the dialog can change its
      // details. Only a new one is built from the typed fields.
      const who = account ? { user_id: account.id } : newTeacherBody(search.typed);
      const sent = { ...who, ...(courseIds.length > 0 && { course_ids: courseIds }) };
      // The return matters: without it, a promoted account would go on to the creation below.
      if (account) return close(reportOn(await TeachersDeskApi.adminTeacherAdd(sent)));
      // There may be no reply although the account exists; then found is the teacher's row from
      // the list.
      const { reply, found } = await creating.send(sent);
      // The row from the list doesn't say that the account is new, so created is added by hand.
      // Without it, the report would leave out the login.
      close(reportOn(reply ?? { teacher: found, created: true }));
    });

  // The label for adding needs an answer as well as work, because during the first lookup the
  // dialog is busy too, but nothing is being added.
  return (
    <WorkDialog
      title="নতুন শিক্ষক যোগ"
      width={480}
      work={work}
      onSubmit={add}
      onCancel={() => close()}
      action={
        <Button submit fit disabled={work.busy || !canAdd}>
          {work.busy && search.answer ? 'যোগ হচ্ছে…' : 'যোগ করুন'}
        </Button>
      }
    >
      <ContactRow of={search} work={work} />
      {account && <FoundAccount account={account} note={noteOn(account)} />}
      {account === null && (
        <NewAccountFields
          typed={search.typed}
          set={search.set}
          about="এই নম্বর/ইমেইলে অ্যাকাউন্ট নেই — নতুন অ্যাকাউন্ট খুলে শিক্ষক বানানো হবে।"
          mobile="মোবাইল (না থাকলে খালি রাখুন)"
          email={{
            label: 'ইমেইল',
            hint: EMAIL_LIKE,
            helper: 'মোবাইল বা ইমেইল — যেকোনো একটা দিলেই হবে; লগইনও সেটা দিয়েই।',
          }}
          password={{ label: 'শিক্ষকের লগইনের পাসওয়ার্ড', hint: PASSWORD_RULE }}
        />
      )}
      {search.answer && courses.length > 0 && (
        <Column gap={8}>
          <Text weight={600}>কোন কোর্সের খাতা দেখবেন (ঐচ্ছিক)</Text>
          <MultiChips
            label="কোন কোর্সের খাতা দেখবেন (ঐচ্ছিক)"
            choices={courses.map(({ id, title }) => ({ value: id, label: asText(title) }))}
            values={courseIds}
            onChange={setCourseIds}
          />
        </Column>
      )}
    </WorkDialog>
  );
}

function noteOn(account: JsonMap): string {
  // Comes first because a block rules out adding, whether or not the person is a teacher already.
  if (asFlag(account.blocked)) return 'অ্যাকাউন্টটি ব্লক করা — আগে শিক্ষার্থী ডেস্ক থেকে ব্লক তুলুন।';
  return asFlag(account.is_checker)
    ? 'ইনি আগে থেকেই শিক্ষক — নিচে কোর্স বেছে "যোগ করুন" চাপলে কোর্সগুলো যোগ হবে (ব্লক থাকলে উঠে যাবে)।'
    : 'এই অ্যাকাউন্টটিকে শিক্ষক বানানো হবে। নাম-পাসওয়ার্ড তাঁর আগেরটাই থাকবে।';
}

/** What to tell the new teacher. It never names the password. */
function reportOn(reply: JsonMap): string {
  const { name, mobile, email } = asMap(reply.teacher);
  // Only a new account needs its login explained. That is the mobile number, or the e-mail address
  // where mobile is null or undefined.
  return asFlag(reply.created)
    ? `নতুন শিক্ষক ${asText(name)} যোগ হয়েছে। তাঁকে জানিয়ে দিন — লগইন: ${asText(mobile ?? email)}, পাসওয়ার্ড: যেটা আপনি দিলেন। লগইন করলে মেনুতে "খাতা দেখা" পাবেন।`
    : `${asText(name)} এখন শিক্ষক — লগইন করলে মেনুতে "খাতা দেখা" পাবেন।`;
}
