/*
 * Lists a student's payments with their state, target, sender, transaction id, date and amount.
 * Two separate facts decide how a row looks: the status picks the tag, and the deletion flag
 * strikes out the text and the amount. The card has no wording for an empty list, so the caller
 * decides whether to show it at all.
 */
import { Banknote, PhoneOutgoing, ReceiptText } from 'lucide-react';
import { Fragment } from 'react';
import type { Color } from '../../kit/look/box';
import { Card, Column, Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { groupedBnMoney } from '../../util/money';
import { asFlag, asText, type JsonMap } from '../../util/parse';
import { CardHead } from '../shared/card_head';
import { CopyField } from '../shared/copy_field';
import { asCount } from '../shared/figures';
import { Tag } from '../shared/tag';

/** What the student has paid, and what became of it. */
export const PaymentsCard = ({ payments }: { payments: readonly JsonMap[] }) => (
  <Card gap={10} radius={16} data-key="student-payments">
    <CardHead icon={Banknote} color="deep-gold" title={`লেনদেন (${bn(payments.length)})`} />
    {payments.map((payment, at) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a payment is known by its place
      <Fragment key={at}>
        {at > 0 && <Divider />}
        <Payment payment={payment} />
      </Fragment>
    ))}
  </Card>
);

/**
 * Keyed by unknown so that a raw status from the reply can be looked up without a cast. Only the
 * exact upper-case strings match.
 */
const STATES = new Map<unknown, [string, Color]>([
  ['APPROVED', ['অনুমোদিত', 'teal']],
  ['PENDING', ['অপেক্ষমাণ', 'orange']],
]);

function Payment({ payment }: { payment: JsonMap }) {
  // Every status other than the two in the map, a missing one included, is shown as cancelled in
  // the error colour.
  const [state, color] = STATES.get(payment.status) ?? ['বাতিল', 'error'];
  // Whether the payment was taken out of the ledger, approved or not.
  const isGone = asFlag(payment.is_deleted);
  // A payment that was approved and later removed keeps its teal tag, but its title and amount are
  // struck through and the amount is muted. The note on the removal needs the flag as well as a
  // text. For the amount, raw_amount goes first, and amount steps in only when that is null or
  // undefined, so a raw 0 stays 0.
  return (
    <Row gap={10} align="start">
      <Tag color={color}>{state}</Tag>
      <Column grow gap={2} align="start">
        <Text weight={600} strike={isGone}>
          {`${asText(payment.kind_label)} · ${asText(payment.target ?? '—')}`}
        </Text>
        <Row gap={[2, 12]} wrap>
          {payment.sender_number != null && (
            <CopyField
              value={payment.sender_number}
              label="যে নম্বর থেকে এসেছে"
              icon={PhoneOutgoing}
              placeholder="—"
            />
          )}
          {payment.txn_id != null && (
            <CopyField value={payment.txn_id} label="TrxID" icon={ReceiptText} placeholder="—" />
          )}
          <Text note>{asText(payment.date_label)}</Text>
        </Row>
        {isGone && payment.delete_note != null && (
          <Text size={13.5} color="error">
            {`খাতা থেকে সরানো — ${asText(payment.delete_note)}`}
          </Text>
        )}
      </Column>
      <Text weight={700} color={isGone ? 'muted' : 'deep-gold'} strike={isGone} whole>
        {groupedBnMoney(asCount(payment.raw_amount ?? payment.amount))}
      </Text>
    </Row>
  );
}
