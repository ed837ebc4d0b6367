/*
 * Shows a course's price in a pill with the earlier price struck through above it, or a single
 * free pill when there is nothing to pay.
 */
import { Column } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { spacedBnMoney } from '../../util/money';

/** What a course costs, under what it cost before. */
export function PriceBadge(props: { free: boolean; price: number; comparePrice?: number | null }) {
  const { free, price, comparePrice } = props;
  // A price below 1 counts as free even when `free` is false, and then the earlier price is left
  // out too, whatever `comparePrice` holds.
  const isPaid = !free && price >= 1;
  return (
    <Column align="end" gap={2}>
      {isPaid && comparePrice != null && (
        <Text size={12.5} color="muted" strike whole>
          {spacedBnMoney(comparePrice)}
        </Text>
      )}
      {isPaid ? (
        <Pill size={14} color="deep-gold" background="gold-wash" border="gold-line">
          {spacedBnMoney(price)}
        </Pill>
      ) : (
        <Pill size={14} color="teal" background="teal-wash" border="teal">
          ফ্রি
        </Pill>
      )}
    </Column>
  );
}
