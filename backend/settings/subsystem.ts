import type { Subsystem } from '../subsystem';
import { settingsDesk } from './settings_desk';

/** What the service is told about itself: payment numbers, channels, locks. */
export const settings: Subsystem<object> = {
  world: () => ({}),
  adminFamilies: [settingsDesk],
};
