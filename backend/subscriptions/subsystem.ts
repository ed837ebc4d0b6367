import type { Subsystem } from '../subsystem';
import { paymentDesk } from './payment_desk';
import { planDesk } from './plans';
import { premium } from './requests';
import { type SubscriptionWorld, subscriptionWorld } from './world';

/** Premium, and what it costs. */
export const subscriptions: Subsystem<SubscriptionWorld> = {
  world: subscriptionWorld,
  families: [premium],
  // biome-ignore format: one a line
  adminFamilies: [
    planDesk,
    paymentDesk,
  ],
};
