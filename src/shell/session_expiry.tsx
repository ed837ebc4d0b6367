import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { PreviewMode } from '../api/preview_mode';
import { showSnack } from '../kit/layers/messenger';
import { nextFrame } from '../kit/page/frames';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { LoginScreen } from '../pages';

let leading: Promise<void> | null = null;

/**
 * The session has ended: back to sign-in. Over a running exam the sign-in page stands above it, and
 * the exam comes back with its answers. Resolves when that page has gone; elsewhere, when it is there.
 */
export function goToLogin(): Promise<void> {
  leading ??= leadToLogin();
  return leading;
}

async function leadToLogin(): Promise<void> {
  let exam: PageRoute | null = null;
  try {
    PreviewMode.end();
    await nextFrame();
    AppTrace.crumb(`session expired (inExam=${AppTrace.inExam})`);
    if (AppTrace.inExam) {
      exam = rootNavigator.top;
      await signInOverExam();
    } else {
      void rootNavigator.replaceAll(<LoginScreen />);
      showSnack('আপনার লগইনের মেয়াদ শেষ হয়ে গেছে। আবার লগইন করুন।');
    }
  } finally {
    leading = null;
  }
  // Who went back without signing in still has the exam, but no page below it that would load.
  void exam?.closed.then(() => {
    if (Api.I.token === null) void goToLogin();
  });
}

async function signInOverExam(): Promise<void> {
  showSnack('লগইনের মেয়াদ শেষ — উত্তরগুলো সংরক্ষিত আছে। আবার লগইন করলেই পরীক্ষায় ফিরে যাবেন।', {
    seconds: 6,
  });
  await rootNavigator.push(<LoginScreen popOnSuccess />);
}
