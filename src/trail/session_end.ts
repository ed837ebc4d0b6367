import { Api } from '../api/api';
import type { PageRoute } from '../kit/page/navigator';
import { errorMessage, HttpFailure, Unheard } from '../util/failure';
import { ResumeSpot } from './resume_spot';

const UNSENT = 'লগইনের মেয়াদ শেষ হয়ে গিয়েছিল, তাই কিছুই পাঠানো হয়নি — আবার পাঠান।';

/**
 * For what somebody has paid for, and was about to send from this page. Where it failed since the
 * session has ended, signing in again leads back here, and tells that nothing was sent.
 */
export function comeBackIfSignedOut(page: PageRoute, failure: unknown): void {
  if (Api.I.token !== null) return;
  if (failure instanceof Unheard) ResumeSpot.comeBack(page, errorMessage(failure));
  else if (failure instanceof HttpFailure && failure.status === 401) {
    ResumeSpot.comeBack(page, UNSENT);
  }
}
