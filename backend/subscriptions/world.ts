import { demoPlans, type Plan } from './plans';

export interface SubscriptionWorld {
  plans: Plan[];
}

export const subscriptionWorld = (): SubscriptionWorld => ({
  plans: demoPlans(),
});
