import { Wallet } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { priceTag } from '../../util/money';
import { PayeeCard } from '../../widgets/payment/payee_card';

interface Props {
  /** Null while it is on its way, which has its room already; empty where there is none. */
  number: string | null;
  amount: number;
  /** Asks for the number again, where it could not be had. */
  onRetry?: () => unknown;
}

/** Where the money goes, and how much. */
export const PayToCard = ({ number, amount, onRetry }: Props) => (
  <PayeeCard number={number} label="বিকাশ নম্বর">
    <Icon of={Wallet} size={24} color="deep-gold" />
    <Column grow>
      <Text size={13.5} weight={600} color="deep-gold">
        বিকাশ — Send Money
      </Text>
      {number !== '' ? (
        <Text mono size={20} selectable>
          {number ?? ' '}
        </Text>
      ) : (
        onRetry && (
          <Row gap={8} wrap>
            <Text size={14}>নম্বরটি আনা যায়নি</Text>
            <Button kind="outlined" small fit onPress={onRetry}>
              আবার চেষ্টা
            </Button>
          </Row>
        )
      )}
      <Text size={14}>{`পাঠানোর পরিমাণ ${priceTag(amount)}`}</Text>
    </Column>
  </PayeeCard>
);
