import type { SavedArgs } from '../trail/resumable';
import { ExamScope } from '../widgets/exam_scope';
import { ArchiveScreen } from './archive_screen';

interface Props {
  scope: ExamScope;
}

/** The exams of a scope that the student took part in and that are over. */
export const MyResultsScreen = ({ scope }: Props) => (
  <ArchiveScreen mine title="আমার ফলাফল" scope={scope} />
);

MyResultsScreen.resumeAs = ({ scope }: Props) => ({ scope: ExamScope.toJson(scope) });
MyResultsScreen.resumeFrom = (saved: SavedArgs): Props => ({
  scope: ExamScope.fromJson(saved.value('scope')),
});
