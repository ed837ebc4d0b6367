/*
 * Turns the payments that wait into cards, and a press on a card into a request. Nothing is stored
 * here: `usePayments` keeps the order of the cards, their decisions and their failure texts. A
 * press hands over the row as shown, and the request goes out only after that row was read again
 * with the same facts. `DecisionFoot` then shows the outcome where the buttons were.
 */
import { Check, Inbox, X } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Box, Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { Load } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { asText, type RecordMap } from '../../../util/parse';
import { DecisionFoot } from './decision_foot';
import type { Kind } from './ledger_decision';
import type { Answer } from './payment_places';
import { usePayments } from './use_payments';

/** What the card says of a payment: who has paid for what. */
interface Bought {
  buyer: string;
  target: string;
  /** Stands out at the end of the buyer's line. */
  price?: string;
}

interface Props {
  of: Load<RecordMap[]>;
  kind: Kind;
  bought: (payment: RecordMap) => Bought;
  /**
   * Gets true for an approval and false for a rejection.
   */
  send: (id: number, approve: boolean) => Promise<unknown>;
  /** Shown in place of an empty list. */
  empty: string;
}

/** Payments that wait for somebody to compare them with the account, each with the two answers to it. */
export function PaymentCards({ of, kind, bought, send, empty }: Props) {
  // Serves twice: as the text on the card and as the facts compared right before sending. So
  // `bought` must return nothing that changes by itself, or a press would send nothing.
  const factsOf = (payment: RecordMap) => ({
    ...bought(payment),
    sender: asText(payment.sender_number),
    txn: asText(payment.txn_id),
  });
  const { places, word, press } = usePayments({ of, kind, facts: factsOf });
  // Decided payments count as places too, so their cards stay while others still wait.
  if (places.length === 0) return <Empty icon={<Inbox size={56} />}>{empty}</Empty>;
  const decide = (row: RecordMap, answer: Answer) =>
    press(row, { answer, send: () => send(row.id, answer === 'APPROVED') });
  return (
    <LongList>
      {places.map((place) => {
        const { row } = place;
        return (
          <Card key={row.id} gap={10} data-key={`payment-${row.id}`}>
            <Facts {...factsOf(row)} />
            <DecisionFoot kind={kind} place={place} word={word(row)}>
              <Box grow>
                <Button icon={<Check size={18} />} onPress={() => decide(row, 'APPROVED')}>
                  অনুমোদন
                </Button>
              </Box>
              <Button
                kind="outlined"
                color="red"
                fit
                icon={<X size={18} />}
                onPress={() => decide(row, 'REJECTED')}
              >
                বাতিল
              </Button>
            </DecisionFoot>
          </Card>
        );
      })}
    </LongList>
  );
}

/**
 * With a sender but no transaction id the last line shows "—" for the id; with neither, the line
 * is left out.
 */
const Facts = ({ buyer, target, price, sender, txn }: Bought & { sender: string; txn: string }) => (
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
);
