import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { RootScreen } from '../pages';

/**
 * Makes a call that signs in. On a phone that refuses to keep the token the call fails, but whoever
 * was given it is signed in for this run: the next try would end no better.
 */
export async function signingIn<T>(call: () => Promise<T>): Promise<T | null> {
  const before = Api.I.token;
  try {
    return await call();
  } catch (failure) {
    const { token } = Api.I;
    if (token === null || token === before) throw failure;
    return null;
  }
}

/**
 * Where a sign-in leads. Over an exam it leads back to it, but only the student who sits it: nobody's
 * answers go out under another name, so for any other account the exam's page goes, however late the
 * sign-in came. What the device holds of the exam stays.
 */
export function afterSignIn(page: PageRoute, exam: { student: number | null } | null): void {
  if (exam && (exam.student === null || exam.student === Api.userId)) page.close(true);
  // While the reply was on its way, a visitor has begun an exam as a guest.
  else if (!exam && AppTrace.inExam) void page.replace(<RootScreen />);
  // Nothing that a visitor had open stays beneath the home.
  else void rootNavigator.replaceAll(<RootScreen />);
}
