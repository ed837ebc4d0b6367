/*
 * Shows the loaded exams in two blocks, the live quizzes and below them a card with a row for each
 * exam; an empty list shows nothing. The list belongs to the load that the caller passes in. A
 * row's actions come up to `Shelf`, which sends them to the server through `page.attempt` and
 * announces the ones that worked. Hiding or showing an exam also alters the loaded list through
 * `change`, while publishing doesn't alter it here.
 */
import { Eye } from 'lucide-react';
import { ExamsDeskApi } from '../../../api/desks/exams_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { Card, Column, Divider } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { type Load, Loaded } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import type { RecordMap } from '../../../util/parse';
import { ExamEditScreen } from '../../pages';
import { CardHead } from '../../shared/card_head';
import { withChanged } from '../../shared/changed_record';
import { FirstFew } from '../../shared/first_few';
import { openExamAccess } from '../access_dialog';
import { publishExam } from '../publishing';
import { isOnShelf } from '../record/exam_record';
import { ExamRow } from './exam_row';
import { LiveQuizzes } from './live_quizzes';

/** The exams that there are: which of them students see, and drafts to be published. */
export const ExamShelf = ({ exams }: { exams: Load<RecordMap[]> }) => (
  <Loaded of={exams}>
    {(list) =>
      list.length > 0 && (
        <Column gap={18}>
          <LiveQuizzes exams={list} />
          <Shelf exams={list} onChange={exams.change} />
        </Column>
      )
    }
  </Loaded>
);

function Shelf(props: { exams: RecordMap[]; onChange: Load<RecordMap[]>['change'] }) {
  const { exams, onChange } = props;
  const page = usePage();

  // The same `visible` goes into the local list and to the server, so the two agree without
  // waiting for a reply.
  const show = async ({ id }: RecordMap, visible: boolean) => {
    // The switch turns at once. Should saving fail, the list that is loaded afterwards turns it back.
    onChange((list) => withChanged(list, id, { is_visible: visible }));
    const done = await page.attempt(() => ExamsDeskApi.adminSetExamVisibility(id, visible));
    // The reply may come after the admin has left the page. The change stands then, but its
    // message is left out.
    if (done && page.shown) {
      showSnack(visible ? 'পরীক্ষা তাকে দেখানো হবে' : 'পরীক্ষা তাক থেকে লুকানো হলো', { seconds: 1 });
    }
  };

  // Unlike `show`, this puts nothing into the list in advance, so the row isn't drawn as published
  // before the server has agreed.
  const publish = async ({ id }: RecordMap) => {
    const done = await page.attempt(() => publishExam(id));
    if (done && page.shown) showSnack('পরীক্ষা প্রকাশ হয়েছে — এখন থেকে শিক্ষার্থীরা দেখবেন');
  };

  // Binds the handlers to one exam. The promise of `publish` has to be returned, since the row's
  // button is busy until it settles. The key is the exam's id, so a row keeps that busy state even
  // if the list is reordered.
  const row = (exam: RecordMap) => (
    <ExamRow
      key={exam.id}
      exam={exam}
      onShow={(visible) => show(exam, visible)}
      onPublish={() => publish(exam)}
      onEdit={() => void page.push(<ExamEditScreen id={exam.id} />)}
      onShare={() => openExamAccess(page, exam)}
    />
  );

  // The count in the head covers the whole list, including rows that `FirstFew` still holds back:
  // with 9 of 12 exams on the shelf it reads 9/12.
  return (
    <Card gap={8} padding={[14, 14, 6, 14]}>
      <CardHead icon={Eye} color="green" title="পরীক্ষার তাক — কোনটা দেখাবে">
        <Text note whole>{`${exams.filter(isOnShelf).length}/${exams.length} চালু`}</Text>
      </CardHead>
      <Text note>বন্ধ করলে শিক্ষার্থীর তাকে ঐ পরীক্ষা দেখাবে না।</Text>
      <Divider />
      {/* Only the newest exams are shown at first: those are the ones to be published or hidden. */}
      <FirstFew all={`সব ${bn(exams.length)}টি পরীক্ষা দেখান`}>{exams.map(row)}</FirstFew>
    </Card>
  );
}
