import { Api } from '../api/api';
import { isInExam } from '../api/open_exam';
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
 * Where a sign-in leads. Over an exam, or another page that was kept, it leads back there, but only the
 * person who had it open: nobody's answers go out under another name, nor does anybody read what another one
 * was writing. So for any other account that page goes, however late the sign-in came; what the device holds
 * of an exam stays.
 */
export function afterSignIn(page: PageRoute, below: { person: number | null } | null): void {
  if (below && below.person === Api.userId) page.close(true);
  // While the reply was on its way, a visitor has begun an exam as a guest.
  else if (!below && isInExam()) void page.replace(<RootScreen />);
  // Nothing that a visitor had open stays beneath the home.
  else void rootNavigator.replaceAll(<RootScreen />);
}
