/*
 * Checks the store, order and subscription calls by the exact request each sends. Bengali digits
 * in a sender's number go out as ASCII, so '০১৭' becomes "017". An empty address or transaction id
 * stays in the body, and an object where a list is due ends in a TypeError.
 */
import { testCalls } from './scripted';
import { storeCalls } from './store_calls';

const order = { itemId: 5, name: 'n', phone: '01', address: '', qty: 2 };

// biome-ignore format: one call a line
testCalls(storeCalls, [
  ['GET /store/ebook', (api) => api.store('ebook'), []],
  ['POST /content/3/purchase {"sender_number":"017","txn_id":"t"}', (api) => api.purchaseContent(3, '০১৭', 't')],
  ['POST /content/3/redeem', (api) => api.redeemContent(3)],
  ['POST /book-orders {"content_item_id":5,"name":"n","phone":"01","address":"","qty":2}', (api) => api.placeBookOrder(order)],
  ['GET /book-orders/mine', (api) => api.myBookOrders(), []],
  ['GET /library', (api) => api.library(), []],

  ['GET /plans', (api) => api.plans(), []],
  ['GET /subscriptions/mine', (api) => api.mySubscription()],
  ['POST /subscriptions/request {"plan_id":2,"sender_number":"017","txn_id":""}', (api) => api.requestSubscription(2, '০১৭', '')],
  ['GET /transactions', (api) => api.transactions(), []],
  ['GET /transactions', (api) => api.transactions(), {}, TypeError],
]);
