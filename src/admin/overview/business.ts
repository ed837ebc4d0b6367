import { groupedMoney } from '../../util/money';
import type { JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';

/** What a sale brings in on average, in whole taka. */
export function averageOrder(reply: JsonMap): string {
  const sales = asCount(reply.subscriptions_total);
  return groupedMoney(sales < 1 ? 0 : Math.round(asCount(reply.revenue_total) / sales));
}

/** How many of all users have paid for something. */
export function conversion(reply: JsonMap): string {
  const users = asCount(reply.users);
  return `${(users < 1 ? 0 : (asCount(reply.payers) * 100) / users).toFixed(1)}%`;
}
