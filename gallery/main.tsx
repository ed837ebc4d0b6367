import { createRoot } from 'react-dom/client';
import { listenForEscape, startBrowserBack } from '../src/kit/browser_back';
import { followKeyboard } from '../src/kit/keyboard';
import { rootNavigator } from '../src/kit/navigator';
import { Stage } from '../src/kit/stage';
import { ThemeController } from '../src/kit/theme';
import { Gallery } from './gallery';

/** The kit, piece by piece: how to learn it, and where the journeys try its hard rules. */
ThemeController.I.load();
startBrowserBack();
listenForEscape();
followKeyboard();
rootNavigator.push(<Gallery />);
createRoot(document.getElementById('root')!).render(<Stage />);
