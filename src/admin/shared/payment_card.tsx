import { Check, X } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Box, Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asText, type JsonMap } from '../../util/parse';

interface Props {
  buyer: string;
  /** What was paid for. */
  target: string;
  /** Stands out at the end of the buyer's line. */
  price?: string;
  /** Has the numbers to find it by in the account: "sender_number" and "txn_id". */
  payment: JsonMap;
  onDecide: (approve: boolean) => Promise<unknown>;
}

/** A payment that waits for somebody, with the two answers to it. */
export function PaymentCard({ buyer, target, price, payment, onDecide }: Props) {
  const [sender, txn] = [asText(payment.sender_number), asText(payment.txn_id)];
  return (
    <Card gap={10}>
      <Column gap={2}>
        <Row gap={10} align="start">
          <Text size={15} weight={700} grow>
            {buyer}
          </Text>
          {price && (
            <Text size={15} weight={700} whole>
              {price}
            </Text>
          )}
        </Row>
        <Text color="muted">{target}</Text>
        {(sender || txn) && (
          <Text size={13.5} selectable>
            {`প্রেরক: ${sender || '—'}  •  TrxID: ${txn || '—'}`}
          </Text>
        )}
      </Column>
      <Row gap={10}>
        <Box grow>
          <Button icon={<Check size={18} />} onPress={() => onDecide(true)}>
            অনুমোদন
          </Button>
        </Box>
        <Button
          kind="outlined"
          color="red"
          fit
          icon={<X size={18} />}
          onPress={() => onDecide(false)}
        >
          বাতিল
        </Button>
      </Row>
    </Card>
  );
}
