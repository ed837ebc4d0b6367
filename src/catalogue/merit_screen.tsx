/*
 * Loads the merit list of a scope, again when the scope changes, and hands the load to the page
 * frame, which draws the board from its data.
 */
import { ExamApi } from '../api/exam_calls';
import { useLoad } from '../kit/page/load';
import type { SavedArgs } from '../resume/resumable';
import { ExamScope } from '../widgets/exams/exam_scope';
import { MeritBoard } from '../widgets/ranks/merit_board';
import { CataloguePage, titleOf } from './catalogue_page';

interface Props {
  scope: ExamScope;
}

/** Who stands where in the exams of a scope. */
export function MeritScreen({ scope }: Props) {
  const merit = useLoad(() => ExamApi.examMerit(scope), [scope]);
  return (
    <CataloguePage title={titleOf('মেধা তালিকা', scope)} of={merit}>
      {(data) => <MeritBoard data={data} />}
    </CataloguePage>
  );
}

// The scope is saved as JSON and rebuilt by resumeFrom, so both must use the same key.
MeritScreen.resumeAs = ({ scope }: Props) => ({ scope: ExamScope.toJson(scope) });
MeritScreen.resumeFrom = (saved: SavedArgs): Props => ({
  scope: ExamScope.fromJson(saved.value('scope')),
});
