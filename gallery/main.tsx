import { createRoot } from 'react-dom/client';
import { followBackButton } from '../src/device/back_button';
import { listenForEscape } from '../src/kit/escape_key';
import { followKeyboard } from '../src/kit/keyboard';
import { goBack, rootNavigator } from '../src/kit/navigator';
import { Stage } from '../src/kit/stage';
import { ThemeController } from '../src/kit/theme';
import { Gallery } from './gallery';

/** The kit, piece by piece: how to learn it, and where the journeys try its hard rules. */
ThemeController.I.load();
followBackButton(goBack);
listenForEscape();
followKeyboard();
rootNavigator.push(<Gallery />);
createRoot(document.getElementById('root')!).render(<Stage />);
