/*
 * Lists a course's corrections and lets administrators add, change and delete them. The list comes
 * from useCorrections, which is called outside the card and passed in as `corrections`.
 * PaperSection draws it and the add button, each record becomes a CorrectionRow, and the row's
 * buttons lead back to `edit` and `remove` here.
 */
import { Megaphone } from 'lucide-react';
import { CoursesDeskApi } from '../../../../api/desks/courses_calls';
import { type Load, useLoad } from '../../../../kit/page/load';
import { usePage } from '../../../../kit/page/page_context';
import { asRecords, asText, type RecordMap } from '../../../../util/parse';
import { askToDelete } from '../../../shared/ask_to_delete';
import { PaperSection } from '../paper_section';
import { CorrectionRow } from './correction_row';
import { CorrectionSheet, correctionTitle } from './correction_sheet';

const ABOUT =
  'কোনো প্রশ্ন/উত্তর ভুল ছিল বা পরীক্ষার পরে কিছু জানানোর থাকলে এখানে পোস্ট করুন। একটাও পোস্ট না থাকলে শিক্ষার্থীর কোর্স-পাতায় অপশনটা দেখাই যাবে না।';

/**
 * Loads anew when courseId changes, so one course's corrections don't stay under another.
 */
export const useCorrections = (courseId: number): Load<RecordMap[]> =>
  useLoad(async () => asRecords(await CoursesDeskApi.adminCourseCorrections(courseId)), [courseId]);

interface Props {
  courseId: number;
  corrections: Load<RecordMap[]>;
  /** The course's exams: a correction may be about one of them. */
  exams: readonly RecordMap[];
}

/** What a course has told its students after its exams. */
export function CorrectionsCard({ courseId, corrections, exams }: Props) {
  const page = usePage();

  // Without a correction the sheet opens empty for a new one, and its label follows the same
  // choice. The promise is returned so that the pressed button can wait for it.
  const edit = (correction?: RecordMap) =>
    page.sheet(
      (close) => (
        <CorrectionSheet courseId={courseId} correction={correction} exams={exams} close={close} />
      ),
      { maxHeight: 0.96, handle: false, label: correctionTitle(correction) },
    );
  // Only the id and title are needed: the title lets the reader check which correction is meant.
  const remove = ({ id, title }: RecordMap) =>
    askToDelete(page, {
      title: 'সংশোধনী মুছে ফেলবেন?',
      text: asText(title),
      yes: 'মুছে দাও',
      // Passed as a function, not called here: the request is left to askToDelete.
      remove: () => CoursesDeskApi.adminCourseCorrectionDelete(courseId, id),
    });

  return (
    <PaperSection
      icon={Megaphone}
      title="সংশোধনী পোস্ট"
      about={ABOUT}
      none="এখনো কোনো সংশোধনী পোস্ট নেই।"
      add="সংশোধনী পোস্ট যোগ করুন"
      onAdd={() => edit()}
      list={corrections}
    >
      {(correction) => (
        <CorrectionRow
          key={correction.id}
          correction={correction}
          onEdit={() => edit(correction)}
          onDelete={() => remove(correction)}
        />
      )}
    </PaperSection>
  );
}
