import { AccountApi } from '../api/account_calls';
import { Api } from '../api/api';
import { PreviewMode } from '../api/preview_mode';
import { nextFrame } from '../kit/page/frames';
import { isUncovered, type PageRoute } from '../kit/page/navigator';
import { resumeIfAny } from '../resume/resume_spot';
import { withLimit } from '../util/failure';
import { HiddenFeatures } from '../widgets/hidden_features';
import { type Place, placesOf } from './places';

/** How long the last run's pages wait until it is known who is signed in: one may be an exam. */
const PATIENCE = 6000;

const ownDesks = () => placesOf(Api.user.now, PreviewMode.on).filter(({ desk }) => desk);

/** The desk of the signed-in person, if there is one; an administrator's goes before a teacher's. */
export const ownDesk = (): Place | undefined => ownDesks()[0];

const deskLeft = (left: number | null) => ownDesks().find(({ shell }) => shell === left);

/** The token of the sign-in for which the desk at the start has been decided. */
let decided: string | null | undefined;

/**
 * Asks who is signed in, and gives the desk at which they start. The first answer after the start or
 * a sign-in decides, and nobody is taken away from what has been opened meanwhile, like the invitation
 * to an exam.
 */
async function deskAtStart(home: PageRoute): Promise<Place | undefined> {
  await withLimit(AccountApi.me(), PATIENCE).catch(() => {});
  HiddenFeatures.ensureLoaded();
  await nextFrame();
  const first = decided !== Api.I.token;
  decided = Api.I.token;
  return first && isUncovered(home) ? ownDesk() : undefined;
}

/**
 * What a phone's home opens by itself: the staff's desk, and the last run's pages. `left` is the
 * number of the place where that run ended, if it was one of the wide home.
 */
export async function startHome(home: PageRoute, left: number | null): Promise<void> {
  const own = await deskAtStart(home);
  const desk = own && (deskLeft(left) ?? own);
  // The console lies beneath the pages that come back. A teacher's desk may be one of them.
  if (desk?.desk === 'is_admin') void home.push(desk.view());
  await resumeIfAny(home);
  if (desk?.desk === 'is_checker' && isUncovered(home)) void home.push(desk.view());
}

/**
 * What the wide home opens by itself beside its sidebar. `left` is the number of the place where the last
 * run ended.
 */
export async function startShell(
  home: PageRoute,
  left: number | null,
  show: (desk: Place) => void,
): Promise<void> {
  const desk = await deskAtStart(home);
  // The device may have been left at a desk by somebody else.
  const place = left === null ? desk : deskLeft(left);
  if (place) show(place);
  await resumeIfAny(home);
}
