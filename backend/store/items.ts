import type { Person } from '../accounts/people';
import type { StoredFile } from '../documents/library';
import { isCounted, type Removable } from '../removal';
import type { Asked } from '../request';
import type { World } from '../world';

/** Something for sale: a document or an e-book to read, or a printed book that is sent home. */
export interface StoreItem {
  id: number;
  type: 'DOCUMENT' | 'EBOOK' | 'BOOK';
  title: string;
  author: string;
  description: string;
  /** In taka, and in points for who pays with those. */
  price: number;
  /** Whatever its price says; a printed book never is. */
  isFree: boolean;
  /** Copies of a printed book; null where nobody counts them. */
  stock: number | null;
  /** Off: not for sale, but who has bought it still reads it. */
  isActive: boolean;
  /** Whose students find it in the store; null for all. */
  trackId: number | null;
  /** The item in its other form: an e-book's printed copy, a printed book's e-book. */
  linkedId: number | null;
  coverUrl: string;
  /** What is read, where it lies somewhere else. */
  fileUrl: string;
  /** What is read, where it lies here; a printed book has neither. */
  file: StoredFile | null;
  /** Part of the file's address, which only those are told who may read it. */
  key: string;
}

/** A payment for an item, in money or in points. Money opens nothing until an administrator has looked. */
export interface ContentPurchase extends Removable {
  id: number;
  itemId: number;
  /** Both as they were when it was paid for. */
  title: string;
  price: number;
  personId: number;
  status: 'PENDING' | 'APPROVED' | 'REJECTED';
  inPoints: boolean;
  senderNumber: string;
  txnId: string;
  at: number;
}

export const isFree = ({ isFree, price }: StoreItem): boolean => isFree || price === 0;

/** Whether somebody finds it in the store. */
export const isForSale = (item: StoreItem, { targetTrackId }: Person): boolean =>
  item.isActive &&
  (item.trackId === null || targetTrackId === null || item.trackId === targetTrackId);

/** The address of what is read, if there is something; nobody else may hear it. */
export function fileAddress(c: Asked, { id, key, file, fileUrl }: StoreItem): string | null {
  if (!file) return fileUrl || null;
  return `${new URL(c.req.url).origin}/api${filePath({ id, key })}`;
}

export const filePath = ({ id, key }: Pick<StoreItem, 'id' | 'key'>): string =>
  `/store-files/${id}/${key}`;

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
