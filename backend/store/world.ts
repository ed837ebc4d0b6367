/*
 * Builds the store's part of a new world, with demo records dated back from the given now.
 * Purchases and orders carry their own title and price beside itemId, so the transactions list
 * shows them without looking up the item.
 */
import { DAY } from '../labels';
import type { BookOrder } from './book_orders';
import { demoItems } from './demo_items';
import type { ContentPurchase, StoreItem } from './items';

export interface StoreWorld {
  storeItems: StoreItem[];
  /**
   * Holds purchases made with points too; inPoints tells them apart, and the transactions list
   * skips those.
   */
  contentPurchases: ContentPurchase[];
  /**
   * The price is for one copy, so what was paid is price times qty.
   */
  bookOrders: BookOrder[];
  /** What people can unlock things with, by their id. */
  points: Map<number, number>;
}

/** The second student has been here for a while. */
export const storeWorld = (now: number): StoreWorld => ({
  storeItems: demoItems(),
  contentPurchases: [
    {
      id: 1,
      itemId: 4,
      title: 'English Grammar for Job Exams',
      price: 120,
      personId: 2,
      status: 'APPROVED',
      inPoints: false,
      senderNumber: '01000000002',
      txnId: 'BF27KQ',
      at: now - 30 * DAY,
    },
    {
      id: 2,
      itemId: 3,
      title: 'ব্যাংক গণিত: শূন্য থেকে শেষ পর্যন্ত',
      price: 150,
      personId: 2,
      status: 'PENDING',
      inPoints: false,
      senderNumber: '01000000002',
      txnId: 'CK19TD',
      at: now - DAY / 4,
    },
  ],
  bookOrders: [
    {
      id: 1,
      personId: 2,
      itemId: 6,
      title: 'বিসিএস প্রিলিমিনারি প্রশ্নব্যাংক',
      price: 550,
      name: 'রাকিব হাসান',
      phone: '01000000002',
      address: 'বাড়ি ১২, সড়ক ৪, রাজশাহী',
      qty: 1,
      status: 'SHIPPED',
      at: now - 2 * DAY,
    },
  ],
  points: new Map([
    [1, 130],
    [2, 40],
  ]),
});
