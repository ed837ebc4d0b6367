/*
 * Shows the teachers' desk, either inside a tab or as a page, through the one component
 * `TeachersDesk`. A single load brings the teachers, the totals, and the courses and exams that
 * the dialogs offer. A choice on a card goes to `act`, which opens a dialog or asks first.
 * Blocking, unblocking and removing then pass through `change`, which reports success in the
 * notice above the list; the dialogs for exams and courses save by themselves and leave the notice
 * alone.
 */
import { UserPlus } from 'lucide-react';
import { useState } from 'react';
import { TeachersDeskApi } from '../../api/desks/teachers_calls';
import { SearchBox } from '../../kit/fields/search_box';
import { confirm } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { Empty } from '../../kit/look/empty';
import { Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { asFlag, asMap, asRecords, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { searchMatch } from '../../util/search';
import { surelyDelete } from '../../util/surely';
import { DeskNotice } from '../shared/desk_notice';
import { DeskPage } from '../shared/desk_page';
import { asCount } from '../shared/figures';
import { AddTeacherDialog } from './add_teacher_dialog';
import { chooseCourses, chooseExams } from './assignments';
import { BlockTeacherDialog } from './block_teacher';
import { type TeacherAction, TeacherCard } from './teacher_card';

/**
 * Names the parts of the reply for the rest of the desk; the exams arrive as `written_exams`.
 */
async function loadDesk() {
  const reply = await TeachersDeskApi.adminTeachers();
  return {
    teachers: asRecords(reply.teachers),
    summary: asMap(reply.summary),
    courses: asRecords(reply.courses),
    exams: asRecords(reply.written_exams),
  };
}

/**
 * Derived from `loadDesk`, so a part that is added there is known to `add` and `act` without a
 * second declaration.
 */
type Desk = Awaited<ReturnType<typeof loadDesk>>;

/** Every teacher, the flow of scripts through their hands, and who gets which. */
export const AdminTeachersTab = () => <TeachersDesk embedded />;

/** The teachers' desk as a page of its own. */
export const AdminTeachersScreen = () => <TeachersDesk />;

function TeachersDesk({ embedded }: { embedded?: boolean }) {
  const page = usePage();
  const desk = useLoad(loadDesk, []);
  const [notice, setNotice] = useState('');
  const [query, setQuery] = useState('');

  // Takes the desk as it was drawn, because the dialog needs its courses. It closes with a text to
  // show; without one, as after cancelling, an earlier notice stays.
  const add = async ({ courses }: Desk) => {
    const report = await page.dialog<string>((close) => (
      <AddTeacherDialog courses={courses} close={close} />
    ));
    if (report) setNotice(report);
  };

  // Takes the work as a function, so that `page.attempt` is the one to start it. `done` is shown
  // only if the attempt answers true; otherwise the notice keeps its former text.
  const change = async (work: () => Promise<unknown>, done: string) => {
    if (await page.attempt(work)) setNotice(done);
  };
  // The direction comes from the teacher's record as drawn. Unblocking is sent at once, while
  // blocking asks for a reason first.
  const toggleBlock = async (teacher: RecordMap) => {
    const name = asText(teacher.name);
    if (asFlag(teacher.blocked)) {
      const unblock = () => TeachersDeskApi.adminTeacherBlock(teacher.id, false);
      return change(unblock, `${name}-এর ব্লক তোলা হলো — আবার খাতা দেখতে পারবেন।`);
    }
    const reason = await page.dialog<string>((close) => (
      <BlockTeacherDialog name={name} close={close} />
    ));
    // Only `undefined` means cancelled. An empty string is a confirmed block without a reason, so
    // a plain `!reason` here would drop it.
    if (reason === undefined) return;
    // A reason of '' is sent as null.
    await change(
      () => TeachersDeskApi.adminTeacherBlock(teacher.id, true, reason || null),
      `${name} ব্লক — খাতা দেখা বন্ধ। বাকি শিক্ষকেরা সব খাতা দেখতে পারেন।`,
    );
  };
  const remove = async (teacher: RecordMap) => {
    const name = asText(teacher.name);
    const sure = await confirm(page, {
      title: `${name}-কে শিক্ষক থেকে বাদ দেবেন?`,
      text: 'অ্যাকাউন্টটা শিক্ষার্থী হিসেবে থেকে যাবে, কোর্সের শিক্ষক-তালিকা থেকে নাম উঠে যাবে। আগে যে খাতা দেখেছেন তার নম্বর যেমন ছিল থাকবে। সাময়িক থামাতে চাইলে "ব্লক" ভালো।',
      yes: 'বাদ দিন',
      danger: true,
    });
    if (sure) {
      // Built only after the confirmation, and run by `change`. `surelyDelete` gets the request as
      // a function too, so nothing is sent while this line is read.
      const dismiss = () => surelyDelete(() => TeachersDeskApi.adminTeacherRemove(teacher.id));
      await change(dismiss, `${name} আর শিক্ষক নন।`);
    }
  };
  // Holds a function for each action and calls just the one picked. The arrows matter: with plain
  // calls in the table, one choice would start all four. The desk comes from the caller, so the
  // dialogs offer the exams and courses that were on the page when the menu was used.
  const act = (action: TeacherAction, teacher: RecordMap, { exams, courses }: Desk) =>
    ({
      exams: () => chooseExams(page, teacher, exams),
      courses: () => chooseCourses(page, teacher, courses),
      block: () => toggleBlock(teacher),
      remove: () => remove(teacher),
    })[action]();

  // The heading counts all teachers, also while a search hides some. The search looks through
  // name, mobile and email joined into one text, so a hit in one of them is enough. A desk that is
  // embedded goes without a title.
  return (
    <DeskPage
      title={embedded ? undefined : 'শিক্ষক'}
      dark
      embedded={embedded}
      of={desk}
      retry
      maxWidth={820}
    >
      {(now) => (
        <Column gap={12}>
          <Row gap={12}>
            <Text heading={2} grow>
              {`শিক্ষক (${bn(now.teachers.length)} জন)`}
            </Text>
            <Button
              fit
              icon={<UserPlus size={20} />}
              data-key="teacher-add"
              onPress={() => add(now)}
            >
              নতুন শিক্ষক
            </Button>
          </Row>
          <Summary of={now.summary} />
          <DeskNotice text={notice} onClose={() => setNotice('')} />
          {/* The search stays while it has a text, even where few teachers are left: otherwise it could not be cleared. */}
          {(now.teachers.length > 5 || query) && (
            <SearchBox hint="নাম বা নম্বরে খুঁজুন" onChange={setQuery} />
          )}
          {now.teachers.length === 0 && (
            <Empty>
              এখনো কোনো শিক্ষক নেই। "নতুন শিক্ষক" চেপে মোবাইল নম্বর বা ইমেইল দিন — অ্যাকাউন্ট থাকলে সেটাকেই
              শিক্ষক বানানো যাবে, না থাকলে এখান থেকেই নতুন খোলা যাবে।
            </Empty>
          )}
          <Cards gap={12}>
            {now.teachers
              .filter(({ name, mobile, email }) =>
                searchMatch(query, [[name, mobile, email].map(asText).join(' ')]),
              )
              .map((teacher) => (
                <TeacherCard
                  key={teacher.id}
                  teacher={teacher}
                  onAct={(action) => act(action, teacher, now)}
                />
              ))}
          </Cards>
        </Column>
      )}
    </DeskPage>
  );
}

function Summary({ of }: { of: JsonMap }) {
  // Decides on both the pill and the long note that explains it, so they come and go together: at
  // 0 neither is shown.
  const untouched = asCount(of.unassigned);
  return (
    <>
      <Row gap={8} wrap>
        <Pill color="teal">{`${bn(asCount(of.active))} খাতা দেখছেন`}</Pill>
        <Pill color="orange">{`${bn(asCount(of.pending))} শিক্ষকদের হাতে বাকি খাতা`}</Pill>
        {untouched > 0 && <Pill color="brand">{`${bn(untouched)} এখনো কেউ হাত দেননি`}</Pill>}
      </Row>
      {untouched > 0 && (
        <Text note>
          "এখনো কেউ হাত দেননি" = জমা পড়া যে খাতায় কোনো শিক্ষক এখনো দাগ বা নম্বর দেননি (বাছা শিক্ষকেরা সবাই সব খাতা
          দেখতে পারেন)। কোনো পরীক্ষায় (বা তার কোর্সে) শিক্ষকই বাছা না থাকলে সেই খাতা শিক্ষকেরা পান না — শিক্ষকের কার্ডে
          "পরীক্ষা বাছুন" চেপে দিন।
        </Text>
      )}
    </>
  );
}
