/*
 * Lists a campaign's recipients under a row of filter chips. The parent owns both the filter and
 * the rows: a chip only reports the choice through onFilter, and new rows come back as props.
 * While a load is pending the old rows stay inside Anew; once it has failed, the list gives way to
 * PartFailure. Each row finds its label, icon and colour in one table.
 */
import {
  Ban,
  CheckCheck,
  CircleAlert,
  CircleCheck,
  Clock,
  ClockArrowUp,
  type LucideIcon,
} from 'lucide-react';
import { Chips } from '../../../kit/fields/chips';
import type { Color } from '../../../kit/look/box';
import { Empty } from '../../../kit/look/empty';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Anew } from '../../../kit/page/anew';
import type { Load } from '../../../kit/page/load';
import { amountIn, exactBnMoney } from '../../../util/money';
import { asText, type JsonMap } from '../../../util/parse';
import { PartFailure } from '../../shared/part_failure';

/**
 * Null stands for no filter at all. The other values are the words that the request for the
 * campaign carries as its status, so they can't be renamed here alone.
 */
const FILTERS = [
  { value: null, label: 'সব' },
  { value: 'delivered', label: 'পৌঁছেছে' },
  { value: 'undelivered', label: 'পৌঁছায়নি' },
  { value: 'replied', label: 'উত্তর দিয়েছেন' },
  { value: 'failed', label: 'ব্যর্থ' },
  { value: 'pending', label: 'বাকি' },
];

interface Delivery {
  label: string;
  icon: LucideIcon;
  color: Color;
}

/**
 * Keyed by the words that come with a row. "pending" has no entry, so such a row is shown as
 * WAITING, and so is a word that isn't known here.
 */
const DELIVERIES = new Map<string, Delivery>([
  ['read', { label: 'দেখেছেন', icon: CheckCheck, color: 'blue' }],
  ['delivered', { label: 'ফোনে পৌঁছেছে', icon: CheckCheck, color: 'green' }],
  ['sent', { label: 'পাঠানো হয়েছে', icon: CircleCheck, color: 'green' }],
  ['queued', { label: 'সারিতে', icon: ClockArrowUp, color: 'grey' }],
  ['failed', { label: 'পৌঁছায়নি', icon: CircleAlert, color: 'error' }],
  ['skipped', { label: 'অপ্ট-আউট, পাঠানো হয়নি', icon: Ban, color: 'amber' }],
]);
const WAITING: Delivery = { label: 'বাকি', icon: Clock, color: 'grey' };

interface Props {
  /**
   * Only the state of the load is read, to tell pending and failed apart; what it has loaded
   * arrives as rows.
   */
  of: Load<unknown>;
  /** The recipients that were loaded last: they stay while another filter is being loaded. */
  rows: readonly JsonMap[];
  filter: string | null;
  onFilter: (filter: string | null) => unknown;
}

/** The people whom it goes to, and what has become of each. */
export const RecipientsCard = ({ of, rows, filter, onFilter }: Props) => (
  <Card gap={10}>
    <Text heading={3} level={2}>
      প্রাপক
    </Text>
    <Chips label="প্রাপক" scroll choices={FILTERS} value={filter} onChange={onFilter} />
    <PartFailure of={of} />
    {of.state.is !== 'failed' && (
      <Anew busy={of.state.is === 'pending'}>
        {rows.length > 0 ? (
          <Column gap={10}>
            {rows.map((row) => (
              <Recipient key={asText(row.mobile)} row={row} />
            ))}
          </Column>
        ) : (
          <Empty small>কেউ নেই</Empty>
        )}
      </Anew>
    )}
  </Card>
);

function Recipient({ row }: { row: JsonMap }) {
  // The delivery comes before the status, which counts only where the delivery is null or missing.
  // A row with status "sent" and delivery "read" is shown as read; with no delivery and status
  // "failed" it is shown as not reached.
  const { label, icon, color } = DELIVERIES.get(asText(row.delivery ?? row.status)) ?? WAITING;
  // Parts that are false or empty are filtered out before joining, so no separator is left
  // dangling. Somebody without a name who was sent the message and replied reads "— · পাঠানো
  // হয়েছে · উত্তর দিয়েছেন".
  const about = [
    asText(row.name) || '—',
    label,
    row.replied_at != null && 'উত্তর দিয়েছেন',
    asText(row.error),
  ];
  // A cost that can't be read counts as 0, and a cost of 0 isn't shown.
  return (
    <Row gap={10}>
      <Icon of={icon} size={18} color={color} />
      <Column grow>
        <Text mono size={14}>
          {asText(row.mobile)}
        </Text>
        <Text note lines={1}>
          {about.filter(Boolean).join(' · ')}
        </Text>
      </Column>
      {(amountIn(row.cost) ?? 0) > 0 && (
        <Text note whole>
          {exactBnMoney(row.cost)}
        </Text>
      )}
    </Row>
  );
}
