/*
 * Lays out the exams section of a course: a counted heading, a button for all questions, the
 * current exams, a fold with the archived ones, and buttons to create or attach. The exams are
 * read from the course record, while the courses load decides whether the body can be shown. Every
 * tap is passed to actions, so the section itself holds no more than whether the fold is open.
 */
import { Archive, CalendarPlus, FilePenLine, FolderInput, ScrollText } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../../../kit/look/button';
import { Empty } from '../../../../kit/look/empty';
import { Fold } from '../../../../kit/look/fold';
import { Box, Column, Row } from '../../../../kit/look/layout';
import { Text } from '../../../../kit/look/text';
import type { Load } from '../../../../kit/page/load';
import { LongList } from '../../../../kit/page/long_list';
import { bn } from '../../../../util/digits';
import { asRecords, type RecordMap } from '../../../../util/parse';
import { LoadedPart } from '../../../shared/loaded_part';
import { PartFailure } from '../../../shared/part_failure';
import { SectionHead } from '../../../shared/section_head';
import { CourseExamRow } from './course_exam_row';
import type { ExamActions } from './exam_actions';
import { isArchived } from './exam_facts';

interface Props {
  course: RecordMap;
  /** The page's list of courses: the course's exams come with it. */
  courses: Load<unknown>;
  /**
   * Comes from the exams hook; the rows call act and show, the buttons allQuestions, create and
   * attach.
   */
  actions: ExamActions;
  /**
   * Needed for creating an exam alone. The create button waits while it is pending, and after a
   * failure it still works with an empty list, with the failure shown above it.
   */
  tracks: Load<RecordMap[]>;
}

/** The exams of a course: those that go on, those that are over, and the ways to more of them. */
export function ExamSection({ course, courses, actions, tracks }: Props) {
  const exams = asRecords(course.exams);
  // Splits the exams by one test, so each exam lands either here or in the current list. Of 5
  // exams with 2 archived, 3 are listed openly and 2 in the fold; if all 5 are archived, 5 < 5 is
  // false and the open list is not drawn at all.
  const archived = exams.filter(isArchived);
  // Starts closed, so archived exams stay out of the way until asked for.
  const [showsArchive, setShowsArchive] = useState(false);
  // Shared by both lists, so a row behaves the same in either. The exam is bound here, which is
  // why a row reports just the action or the new visibility.
  const rows = (some: RecordMap[]) => (
    <LongList>
      {some.map((exam) => (
        <CourseExamRow
          key={exam.id}
          exam={exam}
          onAction={(action) => actions.act(action, exam)}
          onShow={(visible) => actions.show(exam, visible)}
        />
      ))}
    </LongList>
  );
  return (
    <Column gap={10}>
      <SectionHead
        icon={FilePenLine}
        title={courses.value ? `পরীক্ষা (${bn(exams.length)})` : 'পরীক্ষা'}
      />
      <Text note>পরীক্ষায় ট্যাপ করলে তার প্রশ্নের তালিকা, সঠিক উত্তর, সময় ও নিয়ম বদলানো যাবে।</Text>
      <LoadedPart of={courses}>
        {() => (
          <>
            {exams.length > 0 ? (
              <Button
                kind="outlined"
                icon={<ScrollText size={18} />}
                onPress={() => actions.allQuestions()}
              >
                সব প্রশ্ন এক পাতায় — বিষয়/অধ্যায় বসান
              </Button>
            ) : (
              <Empty small>
                এই কোর্সে এখনো কোনো পরীক্ষা নেই — নিচ থেকে নতুন পরীক্ষা বানান বা বিদ্যমান পরীক্ষা যোগ করুন।
              </Empty>
            )}
            {archived.length < exams.length && rows(exams.filter((exam) => !isArchived(exam)))}
            {archived.length > 0 && (
              <Box background="neutral-wash" radius={12} padding={[2, 12]}>
                <Fold
                  long
                  icon={<Archive size={18} />}
                  title={`আর্কাইভ — শেষ হওয়া পরীক্ষা (${bn(archived.length)})`}
                  open={showsArchive}
                  onToggle={() => setShowsArchive(!showsArchive)}
                >
                  {rows(archived)}
                </Fold>
              </Box>
            )}
            <PartFailure of={tracks} />
            <Row gap={10}>
              <Box grow>
                <Button
                  icon={<CalendarPlus size={18} />}
                  disabled={tracks.state.is === 'pending'}
                  onPress={() => actions.create(tracks.value ?? [])}
                >
                  নতুন পরীক্ষা
                </Button>
              </Box>
              <Box grow>
                <Button kind="outlined" icon={<FolderInput size={18} />} onPress={actions.attach}>
                  বিদ্যমান যোগ
                </Button>
              </Box>
            </Row>
          </>
        )}
      </LoadedPart>
    </Column>
  );
}
