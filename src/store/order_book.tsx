import { ShoppingCart } from 'lucide-react';
import { useRef } from 'react';
import { type BookOrder, StoreApi } from '../api/store_calls';
import { TextField } from '../kit/fields/text_field';
import { useDraft } from '../kit/fields/use_draft';
import { Button } from '../kit/look/button';
import { Text } from '../kit/look/text';
import { usePage } from '../kit/page/page_context';
import { ascii } from '../util/digits';
import { withLimit } from '../util/failure';
import { asText, type RecordMap } from '../util/parse';
import { SureRequest } from '../widgets/payment/sure_request';
import { askAndSend, RequestDialog } from './request_dialog';

/** So long an order waits to hear of earlier ones. */
const LIMIT = 5000;

/** How many copies are meant: one, where that can't be read. */
export function readQuantity(typed: string): number {
  const text = ascii(typed).trim();
  return /^[+-]?\d{1,15}$/.test(text) ? Number(text) : 1;
}

/** The order of a printed book. One more in the student's list than before: it has arrived. */
export function bookOrder(
  api: Pick<typeof StoreApi, 'placeBookOrder' | 'myBookOrders'> = StoreApi,
): SureRequest<BookOrder> {
  const count = async () => (await api.myBookOrders()).length;
  let before: number | null = null;
  return new SureRequest<BookOrder>({
    send: async (order) => {
      before ??= await withLimit(count(), LIMIT).catch(() => null);
      return api.placeBookOrder(order);
    },
    hasArrived: async () => before !== null && (await count()) > before,
    sent: 'অর্ডার হয়েছে',
  });
}

/** Has a printed book sent to somebody's door. */
export function OrderButton({ book, linked }: { book: RecordMap; linked?: boolean }) {
  const page = usePage();
  /** The last order, where its answer was lost: who comes back to it does not order twice. */
  const unheard = useRef<SureRequest<BookOrder>>(null);
  const order = async () => {
    const request = unheard.current ?? bookOrder();
    const dialog = <OrderDialog book={book} request={request} />;
    unheard.current = (await askAndSend(page, request, dialog)) === 'unsure' ? request : null;
  };
  return (
    <Button
      kind={linked ? 'outlined' : 'filled'}
      fit
      small
      icon={<ShoppingCart size={17} />}
      onPress={order}
    >
      {linked ? `হার্ডকপি অর্ডার (৳${asText(book.price)})` : 'অর্ডার'}
    </Button>
  );
}

function OrderDialog({ book, request }: { book: RecordMap; request: SureRequest<BookOrder> }) {
  const [draft, set] = useDraft(() => ({ name: '', phone: '', address: '', qty: '1' }));
  const send = () =>
    request.send({
      itemId: book.id,
      name: draft.name.trim(),
      phone: draft.phone.trim(),
      address: draft.address.trim(),
      qty: readQuantity(draft.qty),
    });
  return (
    <RequestDialog title={`অর্ডার — ${asText(book.title)}`} yes="অর্ডার করুন" send={send}>
      <Text weight={700}>{`মূল্য: ৳${asText(book.price)}`}</Text>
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
