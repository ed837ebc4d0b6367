/*
 * Shows exams grouped by course, with a switch between the written ones and all of them, and
 * buttons that lead to the teachers and to the checking of scripts. The switch, `showsAll`, steers
 * the rest: it goes into the request, and it chooses the view of the groups, the hint under the
 * chips and the text for an empty list. Pulling the page and the sign of renewal in its head both
 * belong to the same load.
 */
import { BookOpenCheck, Users } from 'lucide-react';
import { useState } from 'react';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { Chips } from '../../../kit/fields/chips';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Card, Column, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { CheckerScreen } from '../../../pages';
import { asRecords } from '../../../util/parse';
import { AdminTeachersScreen } from '../../pages';
import { byCourse } from './course_groups';
import { EveryExam, WrittenCourses } from './exam_groups';

/**
 * The values are the two states of `showsAll`, so a chosen chip can set it directly. The first is
 * the one that the tab starts with.
 */
const VIEWS = [
  { value: false, label: 'লিখিত পরীক্ষা' },
  { value: true, label: 'সব পরীক্ষা (MCQ সহ)' },
];

/** Where all handwritten scripts are, by course and exam, and the exams that could have some. */
export function AdminScriptsTab() {
  const page = usePage();
  const [showsAll, setShowsAll] = useState(false);
  // The flag is turned round for the request: `showsAll` false asks with `written: true`, and true
  // asks with `written: false`. It is named as a dependency because the request is built from it,
  // so a list belongs to one state of the switch.
  const exams = useLoad(
    async () => asRecords(await ExamsDeskApi.adminExams({ written: !showsAll })),
    [showsAll],
  );
  return (
    <Page embedded fill head={<Renewing of={exams} />} onPull={exams.pull}>
      <ResponsiveCenter maxWidth={900} padding={[12, 16]} grow>
        <Column gap={14} grow>
          <Card gap={12}>
            <Text heading={2}>লিখিত খাতা কোথায় জমা হয়</Text>
            <Text note>
              শিক্ষার্থী পরীক্ষার পাতায় খাতার ছবি তুলে "জমা দিন" চাপলে খাতাটা এখানে কোর্স › পরীক্ষা ধরে জমা হয়; ঐ কোর্সের
              বাছা শিক্ষকেরা সবাই সব খাতা দেখতে পারেন। পরীক্ষায় চাপুন → "খাতার তালিকা" — যেকোনো খাতা খুলে ছবিগুলো দেখা
              যায়, কে কোন খাতা দেখেছেন তা-ও।
            </Text>
            <Row gap={8} wrap>
              <Button
                kind="outlined"
                fit
                icon={<Users size={18} />}
                onPress={() => void page.push(<AdminTeachersScreen />)}
              >
                শিক্ষক তালিকা
              </Button>
              <Button
                kind="outlined"
                fit
                icon={<BookOpenCheck size={18} />}
                onPress={() => void page.push(<CheckerScreen />)}
              >
                খাতা দেখুন
              </Button>
            </Row>
            <Chips
              label="কোন পরীক্ষা"
              choices={VIEWS}
              value={showsAll}
              onChange={exams.choosing(showsAll, setShowsAll)}
            />
            {showsAll && <Text note>কোনো MCQ পরীক্ষাকে লিখিত বা মিশ্র করতে সেটাতে চাপুন।</Text>}
          </Card>
          <Loaded of={exams}>
            {(list) => {
              // Answered before grouping, so `byCourse` gets at least one exam.
              if (list.length === 0) return <Nothing showsAll={showsAll} />;
              const groups = byCourse(list);
              return showsAll ? <EveryExam groups={groups} /> : <WrittenCourses groups={groups} />;
            }}
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/**
 * The texts differ because an empty list means different things. Among all exams it means that
 * there are none; among the written ones there may still be others to turn into written exams, so
 * that text points to the other view.
 */
const Nothing = ({ showsAll }: { showsAll: boolean }) => (
  <Empty>
    {showsAll
      ? 'কোনো পরীক্ষা নেই।'
      : 'এখনো কোনো লিখিত পরীক্ষা নেই। "সব পরীক্ষা (MCQ সহ)" থেকে একটা পরীক্ষা বেছে লিখিত করুন, বা পরীক্ষার পাতায় প্রশ্নপত্রের PDF দিন।'}
  </Empty>
);
