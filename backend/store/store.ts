/*
 * Serves the store to students: lists what is for sale, sells documents and e-books for money or
 * points, and hands out the files. Paying with money stores a PENDING purchase that opens nothing
 * yet; paying with points stores an APPROVED one at once. Ownership is not a field of its own but
 * is read from the purchases whenever it is needed, so an approval shows in the next list.
 * itemReply is where the file's address is given out or held back.
 */
import type { Person } from '../accounts/people';
import { add, recordById } from '../records';
import { refuse } from '../refusal';
import { isCounted } from '../removal';
import { type Asked, body, family, signedIn, text } from '../request';
import type { World } from '../world';
import {
  type ContentPurchase,
  fileAddress,
  isForSale,
  isFree,
  ownsItem,
  pendingPurchase,
  type StoreItem,
} from './items';

/** What is for sale, and buying what is read in the client. */
export const store = family();

store.get('/store/:type', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  // 'ebook' in the address finds items of type EBOOK; an unknown type gives an empty list.
  const type = c.req.param('type').toUpperCase();
  const items = world.storeItems.filter((item) => item.type === type && isForSale(item, person));
  return c.json(
    items.map((item) => ({
      ...itemReply(c, item, person),
      pending: pendingPurchase(world, item, person) !== undefined,
      linked: linkedReply(world, item, person),
    })),
  );
});

/** What the student has bought or unlocked. */
store.get('/library', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  // Goes by ownership, not by isForSale, so an item that was switched off stays readable for its
  // buyers.
  const owned = world.storeItems.filter((item) => ownsItem(world, item, person));
  return c.json(owned.map((item) => itemReply(c, item, person)));
});

store.post('/content/:id/purchase', async (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const item = contentOf(c);
  const sent = await body(c);
  const [senderNumber, txnId] = [text(sent.sender_number).trim(), text(sent.txn_id).trim()];
  if (!senderNumber || !txnId) refuse(422, 'প্রেরক নম্বর ও TrxID দুটোই লিখুন।');

  // A rejected or removed payment frees its TrxID for another try. A match by the same person for
  // the same item goes on below; a match for somebody else or another item is refused.
  const used = world.contentPurchases.find(
    (old) => old.status !== 'REJECTED' && isCounted(old) && !old.inPoints && old.txnId === txnId,
  );
  if (used && (used.personId !== person.id || used.itemId !== item.id)) {
    refuse(409, 'এই পেমেন্ট দিয়ে আগেই একটি অনুরোধ পাঠানো হয়েছে।');
  }
  // An approved payment that is sent again ends here, before its sender number could be changed.
  refuseOwned(world, item, person);
  // The same payment was corrected, or sent again since its answer was lost. Another one is not to be forgotten.
  if (used) used.senderNumber = senderNumber;
  else buy(world, item, person, { status: 'PENDING', inPoints: false, senderNumber, txnId });
  return c.json({ message: 'অনুরোধ পেয়েছি — অ্যাডমিন যাচাই করলেই খুলে যাবে।' });
});

store.post('/content/:id/redeem', (c) => {
  const { world } = c.var;
  const person = signedIn(c);
  const item = contentOf(c);
  refuseOwned(world, item, person);
  if (pendingPurchase(world, item, person)) refuse(409, 'আপনার আগের অনুরোধটি যাচাই করা হচ্ছে।');
  // Nothing is awaited from here to the purchase, so two requests at once cannot both spend the
  // same points: with 130 left, an item of 120 leaves 10, and the second request is refused.
  const left = world.points.get(person.id) ?? 0;
  if (left < item.price) refuse(422, `যথেষ্ট পয়েন্ট নেই — আপনার আছে ${left} পয়েন্ট।`);
  world.points.set(person.id, left - item.price);
  buy(world, item, person, { status: 'APPROVED', inPoints: true, senderNumber: '', txnId: '' });
  return c.json({ message: 'আনলক হয়েছে — এখনই পড়তে পারেন।' });
});

/** A browser or another application fetches it, and sends no token. */
store.get('/store-files/:id/:key', (c) => {
  const { file, key } = recordById(c.var.world.storeItems, c.req.param('id'), 'ফাইলটি আর নেই।');
  if (!file || c.req.param('key') !== key) refuse(404, 'ফাইলটি আর নেই।');
  return c.body(file.bytes, 200, { 'Content-Type': file.type });
});

function itemReply(c: Asked, item: StoreItem, person: Person) {
  const { id, type, title, author, description, price } = item;
  const owned = ownsItem(c.var.world, item, person);
  return {
    id,
    type,
    title,
    author,
    description,
    price,
    is_free: isFree(item),
    owned,
    file_url: owned || isFree(item) ? fileAddress(c, item) : null,
  };
}

function linkedReply(world: World, { linkedId }: StoreItem, person: Person) {
  const linked = world.storeItems.find(({ id }) => id === linkedId);
  if (!linked || !isForSale(linked, person)) return null;
  const { id, title, price } = linked;
  return { id, title, price, is_free: isFree(linked) };
}

function contentOf(c: Asked): StoreItem {
  // Filtered before the lookup, so printed books and switched-off items answer like an id that
  // does not exist.
  const content = c.var.world.storeItems.filter(
    ({ type, isActive }) => type !== 'BOOK' && isActive,
  );
  return recordById(content, c.req.param('id'), 'আইটেমটি আর নেই।');
}

function refuseOwned(world: World, item: StoreItem, person: Person): void {
  // Free items count as owned, so nobody pays or spends points on them.
  if (isFree(item) || ownsItem(world, item, person)) refuse(409, 'এটি আপনার আগে থেকেই আছে।');
}

const buy = (
  world: World,
  item: StoreItem,
  person: Person,
  how: Pick<ContentPurchase, 'status' | 'inPoints' | 'senderNumber' | 'txnId'>,
) =>
  add<ContentPurchase>(world.contentPurchases, {
    ...how,
    itemId: item.id,
    title: item.title,
    price: item.price,
    personId: person.id,
    at: world.now(),
  });
