/*
 * Tapping the button reads the book again, opens a form on that fresh record and sends the order
 * through a SureRequest. The request can compare the student's order list from before and after,
 * so an order whose reply was lost can still be found. The dialog closes with a text, either from
 * RequestDialog after a send or from the callback given to useSureRequest, and askAndSend shows
 * that text.
 */
import { ShoppingCart } from 'lucide-react';
import { useContext } from 'react';
import { type BookOrder, StoreApi } from '../api/store_calls';
import { TextField } from '../kit/fields/text_field';
import { useDraft } from '../kit/fields/use_draft';
import { useSureRequest } from '../kit/fields/use_sure_request';
import { Button } from '../kit/look/button';
import { Text } from '../kit/look/text';
import { LayerContext, usePage } from '../kit/page/page_context';
import { ascii } from '../util/digits';
import { sentMoney } from '../util/money';
import { asInt, asList, asMap, asText, type JsonMap, type RecordMap } from '../util/parse';
import { SureRequest } from '../util/sure_request';
import { itemForSale } from './item_for_sale';
import { askAndSend, RequestDialog, told } from './request_dialog';

const ORDERED = 'অর্ডার হয়েছে';

/**
 * Just the two calls an order needs, so another object with these two can stand in for StoreApi.
 */
type Calls = Pick<typeof StoreApi, 'placeBookOrder' | 'myBookOrders'>;

/** How many copies are meant: one, where that can't be read. */
export function readQuantity(typed: string): number {
  // Fifteen digits at most keep the number within what a double holds exactly. "12" gives 12 and
  // "-3" gives -3, while an empty field, "2.5" or sixteen digits give 1.
  const text = ascii(typed).trim();
  return /^[+-]?\d{1,15}$/.test(text) ? Number(text) : 1;
}

/**
 * The order of a printed book. After a lost reply it has arrived if the student's list has one more order
 * of so many copies than before.
 */
export function bookOrder(book: RecordMap, api: Calls = StoreApi) {
  // Orders are matched by title and number of copies together, so an order of two copies does not
  // count towards one of three.
  const isSame = (order: JsonMap, { qty }: BookOrder) =>
    asText(asMap(order.item).title) === asText(book.title) && asInt(order.qty) === qty;
  return new SureRequest(api.placeBookOrder, {
    read: async () => asList(await api.myBookOrders()).map(asMap),
    find: (sent, now, before) => {
      const count = (orders: JsonMap[]) => orders.filter((order) => isSame(order, sent)).length;
      // Without a list from before, a matching order may be an old one, so the answer is no firmer
      // than "maybe".
      if (!before) return count(now) > 0 ? 'maybe' : null;
      // The same book may have been ordered before, so presence alone proves nothing. One match
      // before and two now gives true; one and one gives false, which becomes null like the other
      // "not found" answer.
      return count(now) > count(before) || null;
    },
  });
}

/** Has a printed book sent to somebody's door. */
export function OrderButton({ book, linked }: { book: RecordMap; linked?: boolean }) {
  const page = usePage();
  return (
    <Button
      kind={linked ? 'outlined' : 'filled'}
      fit
      small
      icon={<ShoppingCart size={17} />}
      onPress={async () => {
        // The type is set here because readItem picks the list to search by it: "BOOK" becomes a
        // request for "book". A null result opens no dialog.
        const now = await itemForSale(page, { ...book, type: 'BOOK' });
        if (now) await askAndSend(page, <OrderDialog book={now} />);
      }}
    >
      {linked ? `হার্ডকপি অর্ডার (${sentMoney(book.price)})` : 'অর্ডার'}
    </Button>
  );
}

function OrderDialog({ book }: { book: RecordMap }) {
  const layer = useContext(LayerContext);
  // The key carries the book's id, so id 7 gives "book 7" and different books keep different keys.
  // The last callback has no reply to quote and closes with the fixed words.
  const request = useSureRequest(
    `book ${book.id}`,
    () => bookOrder(book),
    () => layer?.close(ORDERED),
  );
  const [draft, set] = useDraft(() => ({ name: '', phone: '', address: '', qty: '1' }));
  const send = async () => {
    const order = {
      itemId: book.id,
      name: draft.name.trim(),
      phone: draft.phone.trim(),
      address: draft.address.trim(),
      qty: readQuantity(draft.qty),
    };
    // RequestDialog closes only once this resolves. If the send throws, the close is skipped and
    // the draft stays on screen.
    return told(await request.send(order), ORDERED);
  };
  return (
    <RequestDialog title={`অর্ডার — ${asText(book.title)}`} yes="অর্ডার করুন" send={send}>
      <Text weight={700}>{`মূল্য: ${sentMoney(book.price)}`}</Text>
      <TextField label="নাম" autoComplete="name" value={draft.name} onChange={set('name')} />
      <TextField
        label="মোবাইল"
        inputMode="tel"
        autoComplete="tel"
        value={draft.phone}
        onChange={set('phone')}
      />
      <TextField
        label="ঠিকানা"
        lines={[2, 3]}
        enterKeyHint="enter"
        value={draft.address}
        onChange={set('address')}
      />
      <TextField label="সংখ্যা" inputMode="numeric" value={draft.qty} onChange={set('qty')} />
    </RequestDialog>
  );
}
