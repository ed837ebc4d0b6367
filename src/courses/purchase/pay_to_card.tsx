import { Wallet } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { spacedBnMoney } from '../../util/money';
import { NoNumber, type Payee } from '../../widgets/payment/payee';
import { PayeeCard } from '../../widgets/payment/payee_card';

/** Where the money goes, and how much. */
export const PayToCard = ({ payee, amount }: { payee: Payee; amount: number }) => (
  <PayeeCard number={payee.number} label="বিকাশ নম্বর">
    <Icon of={Wallet} size={24} color="deep-gold" />
    <Column grow>
      <Text size={13.5} weight={600} color="deep-gold">
        বিকাশ — Send Money
      </Text>
      {payee.number === '' ? (
        <NoNumber onRetry={payee.onRetry} />
      ) : (
        <Text mono size={20} selectable>
          {payee.number ?? ' '}
        </Text>
      )}
      <Text size={14}>{`পাঠানোর পরিমাণ ${spacedBnMoney(amount)}`}</Text>
    </Column>
  </PayeeCard>
);
