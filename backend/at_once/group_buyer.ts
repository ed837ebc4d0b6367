import type { CoursePurchase } from '../../src/api/course_calls';
import type { Order } from '../../src/courses/purchase/order';
import type { HttpFailure } from '../../src/util/failure';
import { asFlag, asInt, asRecords, asText } from '../../src/util/parse';
import type { StudentsPhone } from './phones';

/** Money that has really gone out, and what was said of it. */
interface Payment {
  txnId: string;
  /** The request of which the buyer has read that it has arrived. */
  told: CoursePurchase | null;
  /** Why the backend would not have it. */
  refused: string | null;
}

/** An open sheet: its buyer has sent the money, and says so. */
interface Sheet {
  payment: Payment;
  order: Order;
  send: (purchase: CoursePurchase) => Promise<unknown>;
}

/** Somebody who pays for one course again and again, alone and with others, and hands out the seats. */
export class GroupBuyer {
  readonly payments: Payment[] = [];
  #sheet: Sheet | null = null;
  #isBusy = false;

  constructor(
    private readonly phone: StudentsPhone,
    private readonly courseId: number,
    private readonly luck: () => number,
  ) {}

  /** Money has gone out of which nobody knows whether the backend has heard. */
  get isPaying(): boolean {
    return this.#sheet !== null || this.#isBusy;
  }

  /** Presses what stands in the sheet, which is opened first. What has failed is pressed again. */
  readonly pay = () =>
    this.#press(async () => {
      const sheet = this.#sheet ?? (await this.#open());
      this.#sheet = sheet;
      const { pickTier, purchaseOf } = this.phone.client;
      // Now and then the buyer puts something right first.
      if (this.luck() < 0.2) sheet.order = pickTier(sheet.order, this.#oneOf(seatsIn(sheet.order)));
      const { payment, order } = sheet;
      const proof = { method: 'bkash', sender: '01', note: '', screenshot: null };
      const purchase = purchaseOf(order, { ...proof, txnId: payment.txnId });
      try {
        await sheet.send(purchase);
        payment.told = purchase;
      } catch (failure) {
        payment.refused = refusalIn(failure);
        if (payment.refused === null) throw failure;
      }
      this.#sheet = null;
    });

  /** Gives a free seat to somebody, by their number or by its key. */
  readonly handOut = (friend: StudentsPhone) =>
    this.#press(async () => {
      const { CourseApi, seatAssignment } = this.phone.client;
      const seats = asRecords((await CourseApi.courseGroup(this.courseId)).seats);
      const free = seats.filter((seat) => asFlag(seat.can_edit) && !seat.mobile);
      if (free.length === 0) return;
      const seat = this.#oneOf(free);
      if (this.luck() < 0.5) await friend.client.redeemRequest().send(asText(seat.code));
      else await seatAssignment(this.courseId, seat).send(friend.person.mobile);
    });

  async #press(work: () => Promise<void>): Promise<void> {
    if (this.#isBusy) return;
    this.#isBusy = true;
    // They read why.
    await work().catch(() => {});
    this.#isBusy = false;
  }

  async #open(): Promise<Sheet> {
    const { CourseApi, courseRequest, startOrder, withMember } = this.phone.client;
    const course = { ...(await CourseApi.courseDetail(this.courseId)), id: this.courseId };
    const number = this.payments.length + 1;
    const start = startOrder(course, this.#oneOf(seatsIn(startOrder(course))));
    const order = start.members.length > 0 ? withMember(start, 0, `0170000000${number}`) : start;
    const payment: Payment = { txnId: `T${number}`, told: null, refused: null };
    this.payments.push(payment);
    const request = courseRequest(course);
    return { payment, order, send: (purchase) => request.send(purchase) };
  }

  #oneOf<T>(list: readonly T[]): T {
    return list[Math.floor(this.luck() * list.length)]!;
  }
}

const seatsIn = ({ tiers }: Order): number[] => tiers.map(({ seats }) => asInt(seats) ?? 1);

/** What the backend said no with; null where nobody knows whether it did. */
function refusalIn(failure: unknown): string | null {
  const { status, reply } = failure as Partial<HttpFailure>;
  return status && status < 500 ? (reply?.body ?? '') : null;
}
