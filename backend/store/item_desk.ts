/*
 * Lets administrators list, add, change and delete what the store sells. For recordEndpoints, read
 * turns a sent form into a stored item and reply turns it back under the same field names, so a
 * row that was fetched can be saved unchanged. Deleting is handled apart, because an item with
 * buyers must stay and links to a deleted item must be cleared.
 */
import { randomBytes } from 'node:crypto';
import { bn } from '../../src/util/digits';
import { recordEndpoints } from '../record_endpoints';
import { drop, recordById } from '../records';
import { refuse, refuseField } from '../refusal';
import { adminFamily, text } from '../request';
import type { World } from '../world';
import { fileAddress, filePath, type StoreItem } from './items';

/** What the store sells, as administrators put it there. */
export const itemDesk = adminFamily();

const MISSING = 'আইটেমটি আর নেই।';

/** Nothing is taken from those who have paid for it. */
itemDesk.delete('/content/:id', (c) => {
  const { storeItems, contentPurchases } = c.var.world;
  const item = recordById(storeItems, c.req.param('id'), MISSING);
  // Waiting payments count as well as approved ones; rejected ones do not hold the item back.
  const buyers = contentPurchases.filter(
    ({ itemId, status }) => itemId === item.id && status !== 'REJECTED',
  );
  if (buyers.length > 0) {
    // People, not payments: one student who sent T1 and T2 for the same item counts once.
    const count = new Set(buyers.map(({ personId }) => personId)).size;
    refuse(
      409,
      `আইটেমটি ${bn(count)} জন কিনেছেন বা কেনার টাকা পাঠিয়েছেন — মোছা যাবে না। বিক্রি বন্ধ করতে সম্পাদনা থেকে “সক্রিয়” বন্ধ করুন।`,
    );
  }
  drop(storeItems, (one) => one === item);
  for (const other of storeItems) if (other.linkedId === item.id) other.linkedId = null;
  return c.json({});
});

recordEndpoints<StoreItem>(itemDesk, '/content', {
  list: (c) => c.var.world.storeItems,
  changedBy: 'PUT',
  missing: MISSING,
  read: (sent, old, c) => {
    const type = TYPES.find((one) => one === sent.type) ?? refuseField('type', 'ধরন বেছে নিন।');
    // Kept through changes, since the key is part of the file's address and a new one would break
    // addresses already given out.
    const key = old?.key ?? randomBytes(9).toString('base64url');
    const fileUrl = text(sent.file_url);
    // Its own file comes back as the address that was told of it.
    const file = old?.file && fileUrl.endsWith(filePath(old)) ? old.file : null;
    // A recognised address keeps the stored file and leaves fileUrl empty; another address, or
    // none, lets go of the file.
    return {
      type,
      title: text(sent.title),
      author: text(sent.author),
      description: text(sent.description),
      price: wholeNumber(sent.price) ?? refuseField('price', 'দাম পূর্ণসংখ্যায় লিখুন।'),
      isFree: type !== 'BOOK' && sent.is_free === true,
      stock: wholeNumber(sent.stock),
      isActive: sent.is_active !== false,
      trackId: knownId(c.var.world, 'tracks', sent.exam_track_id),
      linkedId: knownId(c.var.world, 'storeItems', sent.linked_item_id),
      coverUrl: text(sent.cover_url),
      fileUrl: file ? '' : fileUrl,
      file,
      key,
    };
  },
  reply: (item, c) => ({
    id: item.id,
    type: item.type,
    title: item.title,
    author: item.author,
    description: item.description,
    file_url: fileAddress(c, item) ?? '',
    cover_url: item.coverUrl,
    is_free: item.isFree,
    price: item.price,
    stock: item.stock,
    is_active: item.isActive,
    linked_item_id: item.linkedId,
    exam_track_id: item.trackId,
  }),
});

const TYPES = ['DOCUMENT', 'EBOOK', 'BOOK'] as const;

/**
 * 0 and 12 pass; -1, 2.5 and '12' give null. For a price null means refusal, for stock it means
 * that copies are not counted.
 */
const wholeNumber = (value: unknown): number | null =>
  typeof value === 'number' && Number.isInteger(value) && value >= 0 ? value : null;

/** Null for none, and for what somebody has deleted meanwhile. */
const knownId = (world: World, list: 'tracks' | 'storeItems', value: unknown): number | null =>
  world[list].find(({ id }) => id === value)?.id ?? null;
