/*
 * Shows a course's questions in full, with filters, and lets selected ones be filed under a topic,
 * or moved and copied to other exams. The filter drives `useCourseQuestions`, which supplies the
 * paged questions, the exams and the course's total. There is no separate selecting mode: a press
 * on a card selects it and its pencil opens the editor. Any new search, and any bulk change that
 * succeeds, empties the selection.
 */
import { Folder, FolderOutput, RefreshCw } from 'lucide-react';
import { useState } from 'react';
import {
  type CourseQuestionFilter,
  QUESTIONS_PER_PAGE,
  QuestionsDeskApi,
} from '../../../api/desks/questions_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { Button, IconButton } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { LightList } from '../../../kit/page/light_list';
import { Loaded } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { PagedFoot } from '../../../kit/page/paged_foot';
import type { SavedArgs } from '../../../resume/resumable';
import { bn } from '../../../util/digits';
import { asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { QuestionEditScreen } from '../../pages';
import { type Selection, toggled, withAll } from '../list/selection';
import { SelectionBar } from '../list/selection_bar';
import { questionReader } from '../question/question_reader';
import { fileQuestions } from '../topics/file_questions';
import { transferQuestions } from '../transfer/transfer_questions';
import { CourseQuestionsHead } from './course_questions_head';
import { FullQuestionCard } from './full_question_card';
import { useAlone } from './use_alone';
import { useCourseQuestions } from './use_course_questions';

/** How many questions can be changed together at most. */
const MOST = 500;
/**
 * One empty set for all uses, so clearing a selection that is `NONE` already leaves React's state
 * the same and needs no new rendering. It is shared, so it must never be added to; changes have to
 * make a new set.
 */
const NONE: Selection = new Set();

interface Props {
  course: number;
  /** The course's title. */
  title: string;
  /** The exam that is chosen at first; null for all of them. */
  event: number | null;
}

/** All questions that a course's exams ask, each as students see it. */
export function CourseQuestionsScreen({ course, title, event }: Props) {
  const page = usePage();
  const [filter, setFilter] = useState<CourseQuestionFilter>({
    examId: event,
    subjectId: null,
    search: '',
  });
  const [selected, setSelected] = useState(NONE);
  // Turns a name and a piece of work into the props of a button; the two buttons at the foot use
  // different names.
  const alone = useAlone();
  const { questions, exams, courseTotal } = useCourseQuestions(course, filter);
  const rows = questions.value?.rows ?? [];
  // Undefined for all exams, or while the list doesn't have the chosen one; the subtitle is then
  // the course's title.
  const exam = exams.find(({ id }) => id === filter.examId);

  /** Another search empties the selection. */
  const refilter = (next: CourseQuestionFilter) => {
    // Without this, filing or transferring could reach questions that the new filter no longer
    // lists. It also happens if the same search is repeated, as the head calls this each time.
    setSelected(NONE);
    questions.choosing(filter, setFilter)(next);
  };
  const edit = async (question: RecordMap) => {
    const { id } = question;
    // Pages count from 1: if a page had 50 questions, index 120 would give floor(120 / 50) + 1 =
    // 3.
    const at = Math.floor(rows.indexOf(question) / QUESTIONS_PER_PAGE.course) + 1;
    // Asks for that page again with the filter the question was opened under, so the page number
    // still fits.
    const read = questionReader(question, async () => {
      const { data } = await QuestionsDeskApi.adminCourseQuestions(course, filter, at);
      return data;
    });
    // Resolves when the editor is closed, with what it hands back, which may be nothing.
    const saved = await page.push<JsonMap>(<QuestionEditScreen question={question} read={read} />);
    // A deleted question must leave the selection, or later work would include its id. The check
    // comes first because `toggled` would add an id that isn't there: {3, 8} without 8 is {3}, but
    // toggling 8 in {3} would bring it in. The updater form works on the selection as it is now,
    // not as it was when the editor opened.
    if (saved?._deleted) setSelected((now) => (now.has(id) ? toggled(now, id) : now));
  };
  // Wraps work on the selection so that the limit is checked at the press: 500 questions go
  // through, while 501 only bring up the message. The message spells the number out, so it has to
  // change together with `MOST`.
  const ifNotTooMany = (work: () => Promise<void>) => async () => {
    if (selected.size <= MOST) await work();
    else showSnack('একসাথে সর্বোচ্চ ৫০০টি প্রশ্ন — কিছু বাদ দিয়ে আবার চেষ্টা করুন।');
  };
  const file = ifNotTooMany(async () => {
    // The selection is emptied only if the filing went through; otherwise it stays for another
    // try.
    if (await fileQuestions(page, [...selected], 'বিষয়/অধ্যায় বসানো হয়েছে')) setSelected(NONE);
  });
  const transfer = ifNotTooMany(async () => {
    // Tells the transfer where the questions come from: the course's exams and the chosen one,
    // which is null if all are shown.
    const from = { exams, examId: filter.examId };
    if (await transferQuestions(page, [...selected], from)) setSelected(NONE);
  });

  return (
    <Page
      dark
      fill
      title="সব প্রশ্ন এক পাতায়"
      subtitle={exam ? asText(exam.title) : title}
      actions={
        <IconButton
          icon={<RefreshCw size={22} />}
          label="রিফ্রেশ"
          disabled={questions.busy}
          onPress={() => questions.reload()}
        />
      }
      head={
        <CourseQuestionsHead
          of={questions}
          courseTotal={courseTotal}
          exams={exams}
          filter={filter}
          onFilter={refilter}
          selected={selected.size}
          onSelectAll={() => setSelected(withAll(selected, rows))}
          onClear={() => setSelected(NONE)}
        />
      }
      foot={
        selected.size > 0 && (
          <SelectionBar count={bn(selected.size)} maxWidth={900} onClear={() => setSelected(NONE)}>
            <Button
              kind="gold"
              fit
              small
              icon={<FolderOutput size={18} />}
              {...alone('transfer', transfer)}
            >
              সরান/কপি
            </Button>
            <Button fit small icon={<Folder size={18} />} {...alone('file', file)}>
              বিষয়/অধ্যায় বসাও
            </Button>
          </SelectionBar>
        )
      }
    >
      <Loaded of={questions}>
        {({ rows, total, turn }) => (
          <ResponsiveCenter maxWidth={900} padding={16}>
            {rows.length > 0 ? (
              <Column gap={12}>
                <LightList turn={turn}>
                  {rows.map((question) => (
                    <FullQuestionCard
                      key={question.id}
                      question={question}
                      isSelected={selected.has(question.id)}
                      onToggle={() => setSelected((now) => toggled(now, question.id))}
                      onEdit={() => edit(question)}
                    />
                  ))}
                </LightList>
                <PagedFoot
                  of={questions}
                  more={total > rows.length ? `আরও ${bn(total - rows.length)} টি` : undefined}
                  all="সব লোড করুন"
                />
              </Column>
            ) : (
              <Empty>{'এই ফিল্টারে কোনো প্রশ্ন নেই।\nকোর্সের পরীক্ষায় প্রশ্ন যোগ করলে এখানে দেখা যাবে।'}</Empty>
            )}
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

// Saves the props under the same names that `resumeFrom` reads, so the two have to change
// together. Only the props are saved: a resumed screen starts with its first exam, an empty search
// and nothing selected.
CourseQuestionsScreen.resumeAs = ({ course, title, event }: Props) => ({ course, title, event });
// `event` has null as its fallback because null is a proper value for it, meaning all exams. The
// other two are read without one.
CourseQuestionsScreen.resumeFrom = (saved: SavedArgs): Props => ({
  course: saved.int('course'),
  title: saved.text('title'),
  event: saved.int('event', null),
});
