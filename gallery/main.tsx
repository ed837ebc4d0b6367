import { createRoot } from 'react-dom/client';
import { followBackButton } from '../src/device/back_button';
import { followKeyboard } from '../src/kit/fields/keyboard';
import { ThemeController } from '../src/kit/look/theme';
import { listenForEscape } from '../src/kit/page/escape_key';
import { goBack, rootNavigator } from '../src/kit/page/navigator';
import { guardPresses } from '../src/kit/page/press_guard';
import { listenForScrollKeys } from '../src/kit/page/scroll_keys';
import { Stage } from '../src/kit/page/stage';
import { Gallery } from './gallery';

/** The kit, piece by piece: how to learn it, and where the journeys try its hard rules. */
ThemeController.I.load();
followBackButton(goBack);
listenForEscape();
listenForScrollKeys();
guardPresses();
followKeyboard();
rootNavigator.push(<Gallery />);
createRoot(document.getElementById('root')!).render(<Stage />);
