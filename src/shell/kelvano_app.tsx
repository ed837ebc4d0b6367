/*
 * Draws the page stage and puts the ribbon at its foot while `asGuest` is set and `isTold` is not.
 */
import { PreviewMode } from '../api/preview_mode';
import { useValue } from '../kit/look/use_value';
import { Stage } from '../kit/page/stage';
import { PreviewRibbon } from './preview_ribbon';

export function KelvanoApp() {
  const preview = useValue(PreviewMode.asGuest);
  const isTold = useValue(PreviewMode.isTold);
  return <Stage foot={preview && !isTold && <PreviewRibbon />} />;
}
