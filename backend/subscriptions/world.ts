/*
 * Builds the plans and payments of a new world around the given now. The demo payment was made 60
 * days ago for 180 days, so its end lies 120 days ahead.
 */
import { DAY } from '../labels';
import { demoPlans, type Plan } from './plans';
import type { SubscriptionRequest } from './requests';

export interface SubscriptionWorld {
  plans: Plan[];
  subscriptionRequests: SubscriptionRequest[];
}

/** The second student is premium. */
export const subscriptionWorld = (now: number): SubscriptionWorld => ({
  plans: demoPlans(),
  subscriptionRequests: [
    {
      id: 1,
      personId: 2,
      planName: 'ছয় মাসের প্রিমিয়াম',
      price: 699,
      durationDays: 180,
      senderNumber: '01000000002',
      txnId: 'BD09LM',
      status: 'APPROVED',
      at: now - 60 * DAY,
      until: now + 120 * DAY,
    },
  ],
});
