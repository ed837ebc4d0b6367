import { Api } from '../api';
import { get, post } from '../http_client';

/** Payments for what the store sells, and printed books on their way. */
export const storeOrdersCalls = ({ client: { list, nothing } }: Api) => ({
  /** Those without a decision. */
  adminContentPurchases: () => list(get('/admin/content-purchases', { status: 'PENDING' })),
  adminDecidePurchase: (id: number, approve: boolean) =>
    nothing(post(`/admin/content-purchases/${id}/decide`, { approve })),

  adminBookOrders: () => list(get('/admin/book-orders')),
  adminUpdateOrderStatus: (id: number, status: string) =>
    nothing(post(`/admin/book-orders/${id}/status`, { status })),
});

export const StoreOrdersDeskApi = storeOrdersCalls(Api.I);
