import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { LoginScreen as SignIn } from './account/login_screen';
import { Api } from './api/api';
import { followBackButton } from './device/back_button';
import { noteTyping } from './kit/fields/filled_in';
import { followKeyboard } from './kit/fields/keyboard';
import { ThemeController } from './kit/look/theme';
import { listenForEscape } from './kit/page/escape_key';
import { nextFrame } from './kit/page/frames';
import { goBack, rootNavigator } from './kit/page/navigator';
import { guardPresses } from './kit/page/press_guard';
import { observe } from './kit/page/route';
import { listenForScrollKeys } from './kit/page/scroll_keys';
import { ExamInviteScreen, LoginScreen, RootScreen } from './pages';
import { ResumeSpot } from './resume/resume_spot';
import { claimOffer, sharedExamId } from './resume/shared_exam';
import { followLinks } from './shell/arriving_links';
import { drawingFailures, listenForFailures } from './shell/failure_hooks';
import { KelvanoApp } from './shell/kelvano_app';
import { goToLogin } from './shell/session_expiry';
import { traceObserver } from './shell/trace_observer';

listenForFailures();
// It comes with the client: an expired session must not wait for a thin line to sign in again.
LoginScreen.provide(SignIn);

try {
  await Api.I.loadToken();
  ThemeController.I.load();
  ResumeSpot.load();
  await claimOffer();
} catch {
  // Without its store the client starts signed out, in the light scheme.
}
// An expiry before this moment only drops the token.
Api.onSessionExpired = goToLogin;

observe(traceObserver);
const examEventId = sharedExamId();
const forVisitors =
  examEventId === null ? <LoginScreen /> : <ExamInviteScreen examEventId={examEventId} />;
void rootNavigator.push(Api.I.token === null ? forVisitors : <RootScreen />);
const root = createRoot(document.getElementById('root')!, drawingFailures);
// At once, not after a frame with nothing in it.
flushSync(() => root.render(<KelvanoApp />));

// What nobody needs before the first screen is there.
await nextFrame();
followBackButton(goBack);
followLinks();
listenForEscape();
listenForScrollKeys();
guardPresses();
followKeyboard();
noteTyping();
