import { Wallet } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { PayeeCard } from '../../widgets/payment/payee_card';

/** Where the money goes, and how much. A number on its way has its room already; an empty one none. */
export const PayToCard = ({ number, amount }: { number: string | null; amount: number }) => (
  <PayeeCard number={number} label="বিকাশ নম্বর">
    <Icon of={Wallet} size={24} color="deep-gold" />
    <Column grow>
      <Text size={13.5} weight={600} color="deep-gold">
        বিকাশ — Send Money
      </Text>
      {number !== '' && (
        <Text mono size={20} selectable>
          {number ?? ' '}
        </Text>
      )}
      <Text size={14}>{`পাঠানোর পরিমাণ ৳ ${bn(amount)}`}</Text>
    </Column>
  </PayeeCard>
);
