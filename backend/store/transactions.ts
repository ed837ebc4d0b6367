/*
 * Answers one GET with a single list merged from three arrays of the world, each narrowed to the
 * person signed in. Every record becomes a pair of row and time; the time orders the list and is
 * not sent.
 */
import { family, signedIn } from '../request';

/** What a student has paid, or will at the door, newest first. */
export const transactions = family();

transactions.get('/transactions', (c) => {
  const { world } = c.var;
  const { id: me } = signedIn(c);
  const isMine = ({ personId }: { personId: number }) => personId === me;
  // Purchases flagged inPoints stay out. A book's price is for one copy, so 2 copies at 550 show
  // as 1100.
  const all = [
    ...world.subscriptionRequests.filter(isMine).map(({ planName, price, status, at }) => ({
      row: { type: 'subscription', title: planName, amount: price, status },
      at,
    })),
    ...world.contentPurchases
      .filter((purchase) => isMine(purchase) && !purchase.inPoints)
      .map(({ title, price, status, at }) => ({
        row: { type: 'content', title, amount: price, status },
        at,
      })),
    ...world.bookOrders.filter(isMine).map(({ title, price, qty, status, at }) => ({
      row: { type: 'book', title, amount: price * qty, status },
      at,
    })),
  ];
  return c.json(all.toSorted((a, b) => b.at - a.at).map(({ row }) => row));
});
