import { testCalls } from '../scripted';
import { storeOrdersCalls } from './store_orders_calls';

// biome-ignore format: one call a line
testCalls(storeOrdersCalls, [
  ['GET /admin/content-purchases?status=PENDING', (api) => api.adminContentPurchases(), [7], [7]],
  ['POST /admin/content-purchases/4/decide {"approve":false}', (api) => api.adminDecidePurchase(4, false), 'ok', undefined],
  ['GET /admin/book-orders', (api) => api.adminBookOrders(), [7], [7]],
  ['POST /admin/book-orders/4/status {"status":"SHIPPED"}', (api) => api.adminUpdateOrderStatus(4, 'SHIPPED'), 'ok', undefined],
]);
