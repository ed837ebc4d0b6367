import { family, signedIn } from '../request';

/** What a student has paid, or will at the door, newest first. */
export const transactions = family();

transactions.get('/transactions', (c) => {
  const { world } = c.var;
  const { id: me } = signedIn(c);
  const isMine = ({ personId }: { personId: number }) => personId === me;
  const itemOf = (itemId: number) => world.storeItems.find(({ id }) => id === itemId);
  const all = [
    ...world.subscriptionRequests.filter(isMine).map(({ planName, price, status, at }) => ({
      row: { type: 'subscription', title: planName, amount: price, status },
      at,
    })),
    ...world.contentPurchases
      .filter((purchase) => isMine(purchase) && !purchase.inPoints)
      .map(({ itemId, status, at }) => {
        const item = itemOf(itemId);
        return { row: { type: 'content', title: item?.title, amount: item?.price, status }, at };
      }),
    ...world.bookOrders.filter(isMine).map(({ itemId, qty, status, at }) => {
      const book = itemOf(itemId);
      const amount = book && book.price * qty;
      return { row: { type: 'book', title: book?.title, amount, status }, at };
    }),
  ];
  return c.json(all.toSorted((a, b) => b.at - a.at).map(({ row }) => row));
});
