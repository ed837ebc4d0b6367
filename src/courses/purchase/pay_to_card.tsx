/*
 * Shows the number to send money to and the price of the picked tier, following the chosen payment
 * method.
 */
import { Wallet } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { spacedBnMoney } from '../../util/money';
import { NoNumber, type Payee } from '../../widgets/payment/payee';
import { PayeeCard } from '../../widgets/payment/payee_card';

/** Where the money goes, and how much. */
export function PayToCard(props: { payee: Payee; method: string; amount: number }) {
  const { nagad, onRetry } = props.payee;
  // An empty nagad means there is no such number, and the card falls back to the bKash one, label
  // included.
  const isNagad = props.method === 'nagad' && nagad !== '';
  // Three cases: a number is shown, an empty text brings NoNumber with its retry, and null or
  // undefined leaves a blank in the number's place.
  const number = isNagad ? nagad : props.payee.number;
  const app = isNagad ? 'নগদ' : 'বিকাশ';
  return (
    <PayeeCard number={number} label={`${app} নম্বর`}>
      <Icon of={Wallet} size={24} color="deep-gold" />
      <Column grow>
        <Text size={13.5} weight={600} color="deep-gold">
          {`${app} — Send Money`}
        </Text>
        {number === '' ? (
          <NoNumber onRetry={onRetry} />
        ) : (
          <Text mono size={20} selectable>
            {number ?? ' '}
          </Text>
        )}
        <Text size={14}>{`পাঠানোর পরিমাণ ${spacedBnMoney(props.amount)}`}</Text>
      </Column>
    </PayeeCard>
  );
}
