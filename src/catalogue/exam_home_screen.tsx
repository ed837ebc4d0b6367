/*
 * Shows the hub for all exams, as a page or embedded in another one. It loads the boxes without a
 * scope and hands them to ExamHub with an empty scope, adding one tile that leads to the kinds of
 * exams.
 */
import { Shapes } from 'lucide-react';
import { ExamApi } from '../api/exam_calls';
import { useLoad } from '../kit/page/load';
import { usePage } from '../kit/page/page_context';
import { ExamTypesScreen } from '../pages';
import { useExamStart } from '../widgets/exams/use_exam_start';
import { HiddenFeatures, openUnlessLocked } from '../widgets/hidden_features';
import { Tile } from '../widgets/tiles/tiles';
import { CataloguePage } from './catalogue_page';
import { ExamHub } from './exam_hub';

/** Where all exams start from. */
export function ExamHomeScreen({ embedded }: { embedded?: boolean }) {
  const page = usePage();
  const hub = useLoad(() => ExamApi.examHubBoxes(), []);
  // There is no value before the first load is done, hence the optional access; the hook itself
  // has to run on every render.
  useExamStart(hub.value?.upcoming, hub.reload);
  // The lock is looked up when the tile is pressed, so the tile looks the same whether the types
  // are locked or not.
  const openTypes = () =>
    openUnlessLocked(
      'পরীক্ষার ধরন',
      () => HiddenFeatures.locked('exam_types'),
      () => void page.push(<ExamTypesScreen />),
    );
  return (
    <CataloguePage title="সব পরীক্ষা" of={hub} embedded={embedded}>
      {(boxes) => (
        <ExamHub hub={boxes} scope={{}}>
          <Tile icon={Shapes} label="পরীক্ষার ধরন" onPress={openTypes} />
        </ExamHub>
      )}
    </CataloguePage>
  );
}
