import type { Subsystem } from '../subsystem';
import { bookOrders } from './book_orders';
import { store } from './store';
import { transactions } from './transactions';
import { type StoreWorld, storeWorld } from './world';

/** Documents, e-books and printed books for sale, and what became of each payment. */
export const bookStore: Subsystem<StoreWorld> = {
  world: storeWorld,
  families: [store, bookOrders, transactions],
};
