import { ascii } from '../util/digits';
import { Api } from './api';
import { get, given, post } from './http_client';

/** What proves a payment, and for whom the seats are. What has no value is left out. */
export interface CoursePurchase {
  senderNumber?: string | null;
  txnId?: string | null;
  amount?: number | null;
  method: string;
  /** The picture's bytes in Base64, and their type. */
  screenshot?: string | null;
  screenshotMime?: string | null;
  note?: string | null;
  seats: number;
  /** The mobile numbers of the others, as far as they are known already. */
  members: string[];
  /** One of the seats is the buyer's own. */
  includeSelf: boolean;
}

/** Courses: what there is, buying one, and the seats of a group. */
export const courseCalls = ({ client: { map, list } }: Api) => ({
  courses: () => list(get('/courses')),
  courseDetail: (id: number) => map(get(`/courses/${id}`)),
  courseMistakes: (id: number) => map(get(`/courses/${id}/mistakes`)),

  paymentInfo: () => map(get('/payment-info')),
  purchaseCourse: (id: number, purchase: CoursePurchase) =>
    map(
      post(
        `/courses/${id}/purchase`,
        given({
          sender_number: purchase.senderNumber && ascii(purchase.senderNumber),
          txn_id: purchase.txnId,
          amount: purchase.amount,
          method: purchase.method,
          screenshot: purchase.screenshot,
          screenshot_mime: purchase.screenshotMime,
          note: purchase.note,
          seats: purchase.seats,
          members: purchase.members.map(ascii),
          include_self: purchase.includeSelf,
        }),
      ),
    ),

  courseGroup: (id: number) => map(get(`/courses/${id}/group`)),
  /** The seat's id, not the number that it shows. */
  assignSeat: (courseId: number, seatId: number, mobile: string) =>
    map(post(`/courses/${courseId}/seats/${seatId}`, { mobile: ascii(mobile) })),
  redeemSeat: (code: string) => map(post('/seats/redeem', { code })),
});

export const CourseApi = courseCalls(Api.I);
