import type { Person } from '../accounts/people';
import type { StoredFile } from '../documents/library';
import { isCounted, type Removable } from '../removal';
import type { World } from '../world';

/** Something for sale: a document or an e-book to read, or a printed book that is sent home. */
export interface StoreItem {
  id: number;
  type: 'DOCUMENT' | 'EBOOK' | 'BOOK';
  title: string;
  author: string;
  description: string;
  /** In taka, and in points for who pays with those. Nothing is free. */
  price: number;
  /** The same in the other form: an e-book's printed copy, a printed book's e-book. */
  linkedId: number | null;
  /** What is read; a printed book has none. */
  file: StoredFile | null;
  /** Part of the file's address, which only those are told who may read it. */
  key: string;
}

/** A payment for an item, in money or in points. Money opens nothing until an administrator has looked. */
export interface ContentPurchase extends Removable {
  id: number;
  itemId: number;
  personId: number;
  status: 'PENDING' | 'APPROVED' | 'REJECTED';
  inPoints: boolean;
  senderNumber: string;
  txnId: string;
  at: number;
}

const purchasesOf = (world: World, item: StoreItem, person: Person) =>
  world.contentPurchases.filter(
    ({ itemId, personId }) => itemId === item.id && personId === person.id,
  );

export const ownsItem = (world: World, item: StoreItem, person: Person): boolean =>
  purchasesOf(world, item, person).some(({ status }) => status === 'APPROVED');

/** The payment that an administrator has not looked at yet. */
export const pendingPurchase = (world: World, item: StoreItem, person: Person) =>
  purchasesOf(world, item, person)
    .filter(isCounted)
    .find(({ status }) => status === 'PENDING');

/** What an administrator says to a payment for an item. */
export function decideContent(purchase: ContentPurchase, approve: boolean): void {
  purchase.status = approve ? 'APPROVED' : 'REJECTED';
}
