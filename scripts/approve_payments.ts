import { decideContent } from '../backend/store/items';
import type { World } from '../backend/world';

/** So long, in milliseconds, a payment waits to be approved. */
const WAIT = 60_000;

/** The console has no page yet for payments in the store: all are taken as paid. */
export function approvePayments(world: World): void {
  const approve = () => {
    for (const purchase of world.contentPurchases) {
      const isDue = purchase.status === 'PENDING' && world.now() - purchase.at >= WAIT;
      if (isDue) decideContent(purchase, true);
    }
  };
  setInterval(approve, 1000);
}
