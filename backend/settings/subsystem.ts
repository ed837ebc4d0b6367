import type { Subsystem } from '../subsystem';
import { lockDesk } from './locks';
import { settingsDesk } from './settings_desk';

/** What the service is told about itself: payment numbers, channels, locks. */
export const settings: Subsystem<object> = {
  world: () => ({}),
  // biome-ignore format: one a line
  adminFamilies: [
    settingsDesk,
    lockDesk,
  ],
};
