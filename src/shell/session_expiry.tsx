import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { isInExam } from '../api/open_exam';
import { PreviewMode } from '../api/preview_mode';
import { showSnack } from '../kit/layers/messenger';
import { nextFrame } from '../kit/page/frames';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { holdsUnsaved } from '../kit/page/unsaved';
import { LoginScreen } from '../pages';

let leading: Promise<void> | null = null;

/**
 * The session has ended: back to sign-in. Over a running exam, or anything that is not saved yet, the
 * sign-in page stands above it, and what was there comes back with all that was typed. Resolves when that
 * page has gone; elsewhere, when it is there.
 */
export function goToLogin(): Promise<void> {
  leading ??= leadToLogin();
  return leading;
}

async function leadToLogin(): Promise<void> {
  let kept: PageRoute | null = null;
  try {
    PreviewMode.end();
    await nextFrame();
    AppTrace.crumb(`session expired (inExam=${isInExam()})`);
    Api.stillHolds = null;
    if (isInExam() || holdsUnsaved()) {
      kept = rootNavigator.top;
      await signInOver();
    } else {
      void rootNavigator.replaceAll(<LoginScreen />);
      showSnack(HAS_ENDED);
    }
  } finally {
    leading = null;
  }
  if (!kept || Api.I.token !== null) return;
  // Whoever closed the sign-in page still has what they had typed, but needs to sign in for any other page.
  const holds = whileTheyRead();
  Api.stillHolds = holds;
  void kept.closed.then(() => {
    // Who has signed in since then, and out again, knows why.
    if (Api.I.token === null && Api.stillHolds === holds) void goToLogin();
  });
}

/**
 * True while somebody has pressed nothing but fields since, and their work is still there: what the page
 * below asks for by itself brings no sign-in page back.
 */
function whileTheyRead(): () => boolean {
  let hasPressed = false;
  const hear = ({ target }: Event) => {
    if ((target as Element).closest('.k-field-input, label')) return;
    hasPressed = true;
    removeEventListener('click', hear, true);
  };
  addEventListener('click', hear, true);
  return () => !hasPressed && holdsUnsaved();
}

const HAS_ENDED = 'আপনার লগইনের মেয়াদ শেষ হয়ে গেছে। আবার লগইন করুন।';

async function signInOver(): Promise<void> {
  if (isInExam()) {
    showSnack('লগইনের মেয়াদ শেষ — উত্তরগুলো সংরক্ষিত আছে। আবার লগইন করলেই পরীক্ষায় ফিরে যাবেন।', {
      seconds: 6,
    });
  } else showSnack(HAS_ENDED);
  await rootNavigator.push(<LoginScreen popOnSuccess />);
}
