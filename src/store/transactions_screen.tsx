/*
 * Lists the student's payments in the order the backend gives them, or an empty notice. Each row
 * combines two lookups: the payment's type picks the label, icon and colour on the left, and its
 * status picks the pill on the right.
 */
import { BookOpen, Crown, Library, type LucideIcon, ReceiptText } from 'lucide-react';
import { StoreApi } from '../api/store_calls';
import type { Color } from '../kit/look/box';
import { Empty } from '../kit/look/empty';
import { IconSquare } from '../kit/look/icon_square';
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { Loaded, useLoad } from '../kit/page/load';
import { LongList } from '../kit/page/long_list';
import { Page } from '../kit/page/page';
import { sentMoney } from '../util/money';
import { asMap, asText, type JsonMap } from '../util/parse';
import { paymentStatus } from './statuses';

/** Every payment of the student, and what became of it. */
export function TransactionsScreen() {
  // Rows are turned into maps but not sorted or filtered, and they are keyed by their place in the
  // list.
  const payments = useLoad(async () => (await StoreApi.transactions()).map(asMap), []);
  return (
    <Page title="লেনদেন হিস্ট্রি">
      <Loaded of={payments} retry={false}>
        {(list) =>
          list.length === 0 ? (
            <Empty icon={<ReceiptText size={56} />}>কোনো লেনদেন নেই</Empty>
          ) : (
            <ResponsiveCenter maxWidth={760} padding={16}>
              <LongList>
                {list.map((payment, at) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: a payment is known by its place
                  <PaymentRow key={at} payment={payment} />
                ))}
              </LongList>
            </ResponsiveCenter>
          )
        }
      </Loaded>
    </Page>
  );
}

interface Kind {
  label: string;
  color: Color;
  icon: LucideIcon;
}

/**
 * Kept out of the map because it is the fallback, not an entry of its own.
 */
const BOOK: Kind = { label: 'বই', color: 'purple', icon: Library };
/**
 * The key type is unknown so that a raw payment.type can be looked up without converting it first.
 * The match is exact, including case.
 */
const KINDS = new Map<unknown, Kind>([
  ['subscription', { label: 'সাবস্ক্রিপশন', color: 'offer', icon: Crown }],
  ['content', { label: 'কনটেন্ট', color: 'deep-teal', icon: BookOpen }],
]);

function PaymentRow({ payment }: { payment: JsonMap }) {
  // "content" finds the teal entry, while a type without an entry, or none at all, is shown as a
  // book.
  const kind = KINDS.get(payment.type) ?? BOOK;
  // Payments have their own table: CONFIRMED is green here but cyan on an order card. A status
  // outside the table appears as its own text in amber.
  const status = paymentStatus(payment.status);
  return (
    <Card padding={14}>
      <Row gap={12}>
        <IconSquare icon={kind.icon} color={kind.color} large />
        <Column grow>
          <Text weight={700} lines={1}>
            {asText(payment.title)}
          </Text>
          <Text note>{kind.label}</Text>
        </Column>
        <Column align="end" gap={4}>
          {payment.amount != null && <Text mono>{sentMoney(payment.amount)}</Text>}
          <Pill color={status.color}>{status.text}</Pill>
        </Column>
      </Row>
    </Card>
  );
}
