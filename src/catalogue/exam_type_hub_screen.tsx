/*
 * Loads the hub boxes for a scope and shows them through ExamHub, without extra tiles. The scope
 * decides what is fetched and is also handed on to the tools, so both speak of the same exams.
 */
import { ExamApi } from '../api/exam_calls';
import { useLoad } from '../kit/page/load';
import type { SavedArgs } from '../resume/resumable';
import { ExamScope } from '../widgets/exams/exam_scope';
import { useExamStart } from '../widgets/exams/use_exam_start';
import { CataloguePage } from './catalogue_page';
import { ExamHub } from './exam_hub';

interface Props {
  scope: ExamScope;
  title: string;
}

/** The exams of one kind, of one track or of all. */
export function ExamTypeHubScreen({ scope, title }: Props) {
  const hub = useLoad(() => ExamApi.examHubBoxes(scope), [scope]);
  useExamStart(hub.value?.upcoming, hub.reload);
  return (
    <CataloguePage title={title} of={hub}>
      {(boxes) => <ExamHub hub={boxes} scope={scope} />}
    </CataloguePage>
  );
}

// The scope needs ExamScope to turn it into JSON and back. The title is saved beside it and not
// rebuilt from the label, because the two can be worded differently.
ExamTypeHubScreen.resumeAs = ({ scope, title }: Props) => ({
  scope: ExamScope.toJson(scope),
  title,
});
ExamTypeHubScreen.resumeFrom = (saved: SavedArgs): Props => ({
  scope: ExamScope.fromJson(saved.value('scope')),
  title: saved.text('title', ''),
});
