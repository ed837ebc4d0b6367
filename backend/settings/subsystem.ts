import type { Subsystem } from '../subsystem';
import { lockDesk } from './locks';
import { paymentInfo } from './payment';
import { settingsDesk } from './settings_desk';
import { addDemoMessages } from './text_messages';
import { type SettingsWorld, settingsWorld } from './world';

/** What the service is told about itself: payment numbers, channels, locks. */
export const settings: Subsystem<SettingsWorld> = {
  world: settingsWorld,
  fill: addDemoMessages,
  families: [paymentInfo],
  // biome-ignore format: one a line
  adminFamilies: [
    settingsDesk,
    lockDesk,
  ],
};
