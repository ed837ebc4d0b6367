/*
 * Gathers plan requests, course purchases and content purchases into one list of payments, for one
 * person or for everybody. Each kind is mapped on its own, with the shared fields copied by one
 * helper, and the merged list is sorted last. The sums per person are taken from that same list,
 * so what it leaves out is missing from them too. Nothing is kept between calls.
 */
import type { Person } from '../accounts/people';
import { amountOf } from '../courses/purchases';
import { isCounted, type Removable } from '../removal';
import type { World } from '../world';

/** Money that somebody says they have sent, for whatever it was. */
export interface Payment extends Removable {
  /** Of its own kind alone. */
  id: number;
  personId: number;
  kind: 'PLAN' | 'COURSE' | 'CONTENT';
  kindLabel: string;
  /** What was paid for. */
  target: string | undefined;
  amount: number;
  status: 'PENDING' | 'APPROVED' | 'REJECTED';
  senderNumber: string;
  txnId: string;
  at: number;
}

/** Everybody's, or one person's, the latest first. */
export function paymentsOf(world: World, person?: Person): Payment[] {
  // Without a person this hands back the world's own array, so what follows must map or filter it
  // and never sort it in place.
  const wanted = <R extends { personId: number }>(records: R[]) =>
    person ? records.filter(({ personId }) => personId === person.id) : records;
  const plans = wanted(world.subscriptionRequests).map(
    (request): Payment => ({
      ...proofOf(request),
      kind: 'PLAN',
      kindLabel: 'প্রিমিয়াম প্ল্যান',
      target: request.planName,
      amount: request.price,
    }),
  );
  const courses = wanted(world.coursePurchases).map((purchase): Payment => {
    // A purchase whose course is not found is still listed, with no target.
    const course = world.courses.find(({ id }) => id === purchase.courseId);
    return {
      ...proofOf(purchase),
      kind: 'COURSE',
      kindLabel: 'কোর্স',
      target: course?.title,
      amount: amountOf(purchase),
    };
  });
  // What was bought with points is left out, or points would be added up as money.
  const contents = wanted(world.contentPurchases)
    .filter(({ inPoints }) => !inPoints)
    .map(
      (purchase): Payment => ({
        ...proofOf(purchase),
        kind: 'CONTENT',
        kindLabel: 'স্টোর',
        target: purchase.title,
        amount: purchase.price,
      }),
    );
  return [...plans, ...courses, ...contents].sort((a, b) => b.at - a.at);
}

type Proof = Pick<
  Payment,
  'id' | 'personId' | 'status' | 'senderNumber' | 'txnId' | 'at' | 'removal'
>;

const proofOf = ({ id, personId, status, senderNumber, txnId, at, removal }: Proof): Proof => ({
  id,
  personId,
  status,
  senderNumber,
  txnId,
  at,
  removal,
});

/** What has been paid and accepted, by person. */
export function spentByPerson(world: World): Map<number, number> {
  const spent = new Map<number, number>();
  // Approved 500 and 300 beside a pending 200 make 800. Whoever has nothing approved gets no
  // entry, so readers need a default.
  for (const { personId, status, amount } of paymentsOf(world).filter(isCounted)) {
    if (status === 'APPROVED') spent.set(personId, (spent.get(personId) ?? 0) + amount);
  }
  return spent;
}
