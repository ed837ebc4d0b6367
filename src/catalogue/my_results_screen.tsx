import type { SavedArgs } from '../resume/resumable';
import { ExamScope } from '../widgets/exams/exam_scope';
import { ArchiveScreen } from './archive_screen';
import { titleOf } from './catalogue_page';

interface Props {
  scope: ExamScope;
}

/** The exams of a scope that the student took part in and that are over. */
export const MyResultsScreen = ({ scope }: Props) => (
  <ArchiveScreen mine title={titleOf('আমার ফলাফল', scope)} scope={scope} />
);

MyResultsScreen.resumeAs = ({ scope }: Props) => ({ scope: ExamScope.toJson(scope) });
MyResultsScreen.resumeFrom = (saved: SavedArgs): Props => ({
  scope: ExamScope.fromJson(saved.value('scope')),
});
