import { asRecords } from '../../src/util/parse';
import type { Person } from '../accounts/people';
import { DEMO_COURSES } from '../courses/demo_courses';
import type { World } from '../world';
import type { StudentsPhone } from './phones';

interface Ware {
  /** Loads its page. Each press there sends what the number and some luck make of the form. */
  open: (
    client: StudentsPhone['client'],
    buyer: Person,
  ) => Promise<(number: number, luck: number) => Press>;
  /** What the buyer has sent, by the same names. */
  there: (world: World, buyer: Person) => string[];
}

interface Press {
  name: string;
  send: () => Promise<unknown>;
}

const payment = (number: number) => ({ sender: '01000000001', txnId: `T${number}` });

const course: Ware = {
  open: async ({ CourseApi, courseRequest }) => {
    const id = DEMO_COURSES.bank;
    const request = courseRequest({ ...(await CourseApi.courseDetail(id)), id });
    return (number, luck) => {
      const { sender, txnId } = payment(number);
      const seats = 1 + Math.floor(luck * 3);
      const members = seats > 1 && number % 2 > 0 ? ['01700000001'] : [];
      const proof = { senderNumber: sender, txnId, method: 'bkash' };
      return {
        name: `${txnId}: ${seats} with ${members}`,
        send: () => request.send({ ...proof, seats, members, includeSelf: true }),
      };
    };
  },
  there: ({ coursePurchases, seats }, buyer) =>
    coursePurchases.filter(isWaiting(buyer)).map(({ id, txnId }) => {
      const own = seats.filter(({ purchaseId }) => purchaseId === id);
      const members = own.filter(({ mobile, isForBuyer }) => mobile !== null && !isForBuyer);
      return `${txnId}: ${own.length} with ${members.map(({ mobile }) => mobile)}`;
    }),
};

const item: Ware = {
  open: async ({ StoreApi, itemPurchase }) => {
    const request = itemPurchase(asRecords(await StoreApi.store('ebook'))[0]!);
    return (number) => ({ name: `T${number}`, send: () => request.send(payment(number)) });
  },
  there: ({ contentPurchases }, buyer) =>
    contentPurchases.filter(isWaiting(buyer)).map(({ txnId }) => txnId),
};

const plan: Ware = {
  open: async ({ planRequest }) => {
    const request = planRequest({ id: 1 });
    return (number) => ({ name: `T${number}`, send: () => request.send(payment(number)) });
  },
  there: ({ subscriptionRequests }, buyer) =>
    subscriptionRequests.filter(isWaiting(buyer)).map(({ txnId }) => txnId),
};

const book: Ware = {
  open: async ({ StoreApi, bookOrder }) => {
    const item = asRecords(await StoreApi.store('book'))[0]!;
    const request = bookOrder(item);
    return (number, luck) => {
      const address = `house ${number}`;
      const order = { itemId: item.id, name: 'ক', phone: '01', address, qty: luck < 0.5 ? 1 : 2 };
      return { name: address, send: () => request.send(order) };
    };
  },
  there: ({ bookOrders }, buyer) =>
    bookOrders.filter(isWaiting(buyer)).map(({ address }) => address),
};

const WARES = [course, item, plan, book];

const isWaiting =
  ({ id }: Person) =>
  (sent: { personId: number; status: string }) =>
    sent.personId === id && sent.status === 'PENDING';

interface Purchase {
  ware: Ware;
  /** What the form's button does, once the page has loaded. */
  fill: Awaited<ReturnType<Ware['open']>> | null;
  isBusy: boolean;
  /** The last one is what the form holds. */
  sent: Press[];
  /** The one of which the buyer has read that it has arrived. */
  told: string | null;
}

/** A student who pays for one thing after the other, and now and then corrects what went out unheard. */
export class Buyer {
  readonly purchases: Purchase[] = [];
  /** Null once everything is bought. */
  #now: Purchase | null = null;
  readonly #first: number;

  constructor(
    private readonly phone: StudentsPhone,
    private readonly luck: () => number,
  ) {
    this.#first = Math.floor(luck() * WARES.length);
    this.goOn();
  }

  /** To the next thing: also when the client was ended, and nobody knows what became of the last one. */
  goOn(): void {
    const count = this.purchases.length;
    this.#now = null;
    if (count === WARES.length) return;
    const ware = WARES[(this.#first + count) % WARES.length]!;
    this.#now = { ware, fill: null, isBusy: false, sent: [], told: null };
    this.purchases.push(this.#now);
  }

  /** Something went out, and nobody has heard of it yet. */
  get isUnsure(): boolean {
    return this.#now !== null && this.#now.sent.length > 0;
  }

  async press(): Promise<void> {
    const purchase = this.#now;
    if (!purchase || purchase.isBusy) return;
    const { ware, sent } = purchase;
    purchase.isBusy = true;
    try {
      purchase.fill ??= await ware.open(this.phone.client, this.phone.person);
      if (sent.length === 0 || this.luck() < 0.3) {
        const number = this.purchases.length * 100 + sent.length;
        sent.push(purchase.fill(number, this.luck()));
      }
      const { name, send } = sent.at(-1)!;
      await send();
      purchase.told = name;
      this.goOn();
    } catch {
      // The buyer reads why, and presses again.
    }
    purchase.isBusy = false;
  }
}
