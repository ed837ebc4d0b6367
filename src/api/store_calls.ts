/*
 * Turns store, book order and subscription actions into backend requests, and passes each reply
 * through `list` or `map` according to the shape it must have. Phone numbers are converted to
 * ASCII digits on the way out, since people may type them in Bengali ones.
 */
import { inAddress } from '../util/address';
import { ascii } from '../util/digits';
import { Api } from './api';
import { get, post } from './http_client';

export interface BookOrder {
  itemId: number;
  name: string;
  phone: string;
  address: string;
  qty: number;
}

/** The store, premium, and what became of each payment. */
export const storeCalls = ({ client: { map, list } }: Api) => ({
  store: (type: string) => list(get(`/store/${inAddress(type)}`)),
  // Only the sender's number is converted, '০১৭' to "017"; the transaction id goes out exactly as
  // given.
  purchaseContent: (id: number, senderNumber: string, txnId: string) =>
    map(post(`/content/${id}/purchase`, { sender_number: ascii(senderNumber), txn_id: txnId })),
  /** Unlocks it with the student's points. */
  redeemContent: (id: number) => map(post(`/content/${id}/redeem`)),
  // Renames `itemId` to `content_item_id`; an empty address is sent as "", not left out.
  placeBookOrder: ({ itemId, name, phone, address, qty }: BookOrder) =>
    map(post('/book-orders', { content_item_id: itemId, name, phone: ascii(phone), address, qty })),
  myBookOrders: () => list(get('/book-orders/mine')),
  library: () => list(get('/library')),

  plans: () => list(get('/plans')),
  mySubscription: () => map(get('/subscriptions/mine')),
  requestSubscription: (planId: number, senderNumber: string, txnId: string) =>
    map(
      post('/subscriptions/request', {
        plan_id: planId,
        sender_number: ascii(senderNumber),
        txn_id: txnId,
      }),
    ),

  transactions: () => list(get('/transactions')),
});

export const StoreApi = storeCalls(Api.I);
