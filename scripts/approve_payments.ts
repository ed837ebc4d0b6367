import { type CoursePurchase, decidePurchase } from '../backend/courses/purchases';
import { type ContentPurchase, decideContent } from '../backend/store/items';
import type { World } from '../backend/world';

/** So long, in milliseconds, a payment waits to be approved. */
const WAIT = 60_000;

/** The console has no page yet on which an administrator looks at these payments: all are taken as paid. */
export function approvePayments(world: World): void {
  const isDue = ({ status, at }: CoursePurchase | ContentPurchase) =>
    status === 'PENDING' && world.now() - at >= WAIT;
  const approve = () => {
    for (const purchase of world.coursePurchases.filter(isDue)) {
      decidePurchase(world, purchase, true);
    }
    for (const purchase of world.contentPurchases.filter(isDue)) decideContent(purchase, true);
  };
  setInterval(approve, 1000);
}
