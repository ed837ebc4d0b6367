import { createRoot } from 'react-dom/client';
// Loaded with the client: an expired session must not wait for a thin line to sign in again.
import './account/login_screen';
import { Api } from './api/api';
import { listenForEscape, startBrowserBack } from './kit/browser_back';
import { followKeyboard } from './kit/keyboard';
import { observe, rootNavigator } from './kit/navigator';
import { ThemeController } from './kit/theme';
import { LoginScreen, RootScreen } from './pages';
import { drawingFailures, listenForFailures } from './shell/failure_hooks';
import { KelvanoApp } from './shell/kelvano_app';
import { goToLogin } from './shell/session_expiry';
import { claimOffer } from './shell/shared_exam';
import { traceObserver } from './shell/trace_observer';

listenForFailures();

try {
  await Api.I.loadToken();
  ThemeController.I.load();
  await claimOffer();
} catch {
  // Without its store the client starts signed out, in the light scheme.
}
// An expiry before this moment only drops the token.
Api.onSessionExpired = () => void goToLogin();

startBrowserBack();
listenForEscape();
followKeyboard();
observe(traceObserver);
const First = Api.I.token === null ? LoginScreen : RootScreen;
// When its code does not come, the page itself offers another try.
await First.preload().catch(() => {});
void rootNavigator.push(<First />);
createRoot(document.getElementById('root')!, drawingFailures).render(<KelvanoApp />);
