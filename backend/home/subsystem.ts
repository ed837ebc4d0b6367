import type { Subsystem } from '../subsystem';
import { appLocks } from './feature_locks';
import { notifications } from './notices';
import { promos } from './promos';
import { promotionDesk } from './promotion_desk';
import { releaseDesk } from './release_desk';
import { releases } from './releases';
import { type HomeWorld, homeWorld } from './world';

/** What the service tells everybody who opens the client. */
export const home: Subsystem<HomeWorld> = {
  world: homeWorld,
  families: [appLocks, notifications, promos, releases],
  adminFamilies: [promotionDesk, releaseDesk],
};
