import type { Subsystem } from '../subsystem';
import { bookOrders } from './book_orders';
import { itemDesk } from './item_desk';
import { orderDesk } from './order_desk';
import { store } from './store';
import { transactions } from './transactions';
import { type StoreWorld, storeWorld } from './world';

/** Documents, e-books and printed books for sale, and what became of each payment. */
export const bookStore: Subsystem<StoreWorld> = {
  world: storeWorld,
  families: [store, bookOrders, transactions],
  // biome-ignore format: one a line
  adminFamilies: [
    orderDesk,
    itemDesk,
  ],
};
