import { AppTrace } from '../api/app_trace';
import { PreviewMode } from '../api/preview_mode';
import { showSnack } from '../kit/layers/messenger';
import { nextFrame } from '../kit/page/frames';
import { rootNavigator } from '../kit/page/navigator';
import { LoginScreen } from '../pages';

let goingToLogin = false;

/**
 * The session has ended: back to sign-in. Over a running exam the sign-in page stands above it, and
 * the exam comes back with its answers.
 */
export async function goToLogin(): Promise<void> {
  if (goingToLogin) return;
  goingToLogin = true;
  try {
    PreviewMode.end();
    await nextFrame();
    AppTrace.crumb(`session expired (inExam=${AppTrace.inExam})`);
    if (AppTrace.inExam) await signInOverExam();
    else {
      void rootNavigator.replaceAll(<LoginScreen />);
      showSnack('আপনার লগইনের মেয়াদ শেষ হয়ে গেছে। আবার লগইন করুন।');
    }
  } finally {
    goingToLogin = false;
  }
}

async function signInOverExam(): Promise<void> {
  showSnack('লগইনের মেয়াদ শেষ — উত্তরগুলো সংরক্ষিত আছে। আবার লগইন করলেই পরীক্ষায় ফিরে যাবেন।', {
    seconds: 6,
  });
  await rootNavigator.push(<LoginScreen popOnSuccess />);
}
