import { PreviewMode } from '../api/preview_mode';
import { Stage } from '../kit/stage';
import { useValue } from '../kit/use_value';
import { PreviewRibbon } from './preview_ribbon';

export function KelvanoApp() {
  const preview = useValue(PreviewMode.asGuest);
  return <Stage foot={preview && <PreviewRibbon />} />;
}
