/*
 * Two separate loads feed this page: the student's bought content and the orders of printed books.
 * The page waits until neither load is pending, then hands each to its own Shelf, which draws that
 * list's failure, its empty line or its rows. The rows are loose maps from the backend, so the
 * cards turn fields into text only where they show them.
 */
import { BookOpen, FileText } from 'lucide-react';
import { Fragment, type ReactNode } from 'react';
import { StoreApi } from '../api/store_calls';
import { Empty } from '../kit/look/empty';
import { IconSquare } from '../kit/look/icon_square';
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { type Load, Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { Renewing } from '../kit/page/renewing';
import { sentMoney } from '../util/money';
import { asMap, asText, type JsonMap } from '../util/parse';
import { FailedCard } from '../widgets/failed_card';
import { ReadButton } from './read_button';
import { orderStatus } from './statuses';

/** What the student has bought to read, and the books on their way. */
export function LibraryScreen({ embedded = false }: { embedded?: boolean }) {
  // The head's Renewing follows this load alone, while a pull on the page asks for both lists
  // again.
  const items = useLoad(async () => (await StoreApi.library()).map(asMap), []);
  const orders = useLoad(async () => (await StoreApi.myBookOrders()).map(asMap), []);
  // While this holds, one Loaded stands for the whole page, fed with the load that is still
  // pending: items first, otherwise orders. Its child draws nothing, because this branch is left
  // once neither is pending. A failed load does not count as pending, so it lets the page through
  // to the shelves.
  const isComing = [items, orders].some(({ state }) => state.is === 'pending');
  return (
    <Page
      title="আমার লাইব্রেরি"
      embedded={embedded}
      head={<Renewing of={items} />}
      onPull={() => void Promise.all([items.pull(), orders.pull()])}
    >
      {isComing ? (
        <Loaded of={items.state.is === 'pending' ? items : orders}>{() => null}</Loaded>
      ) : (
        <ResponsiveCenter maxWidth={780} padding={16}>
          <Column gap={24}>
            <Shelf title="কেনা কনটেন্ট" nothing="কেনা কোনো কনটেন্ট নেই" of={items}>
              {(item) => <PurchasedCard item={item} />}
            </Shelf>
            <Shelf title="বইয়ের অর্ডার" nothing="কোনো অর্ডার নেই" of={orders}>
              {(order) => <OrderCard order={order} />}
            </Shelf>
          </Column>
        </ResponsiveCenter>
      )}
    </Page>
  );
}

/** One list that can't be had takes nothing from the other. */
function Shelf(props: {
  title: string;
  nothing: string;
  of: Load<JsonMap[]>;
  /**
   * Called once for each row. The Fragment around the result carries the key, so callers need not
   * set one.
   */
  children: (row: JsonMap) => ReactNode;
}) {
  // Failure is handled before Loaded gets the load, so the heading stays in place and the retry
  // pulls this list only.
  const { of, children } = props;
  return (
    <Column gap={10}>
      <Text heading={2}>{props.title}</Text>
      {of.state.is === 'failed' ? (
        <FailedCard failure={of.state.failure} onRetry={of.pull} />
      ) : (
        <Loaded of={of}>
          {(rows) =>
            rows.length > 0 ? (
              <Cards gap={10}>
                {rows.map((row, at) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: a row is known by its place
                  <Fragment key={at}>{children(row)}</Fragment>
                ))}
              </Cards>
            ) : (
              <Empty small>{props.nothing}</Empty>
            )
          }
        </Loaded>
      )}
    </Column>
  );
}

/**
 * An EBOOK gets the book icon and any other type the file icon. The raw file_url goes to
 * ReadButton, which disables itself where the address comes out empty.
 */
const PurchasedCard = ({ item }: { item: JsonMap }) => (
  <Card padding={14}>
    <Row gap={12}>
      <IconSquare icon={item.type === 'EBOOK' ? BookOpen : FileText} color="primary" large />
      <Column grow>
        <Text weight={700} lines={2} height={1.45}>
          {asText(item.title)}
        </Text>
        {asText(item.author) && <Text note>{asText(item.author)}</Text>}
      </Column>
      <ReadButton url={item.file_url} />
    </Row>
  </Card>
);

function OrderCard({ order }: { order: JsonMap }) {
  // The book is nested inside its order. The price shown is the item's own, not multiplied by the
  // quantity beside it.
  const item = asMap(order.item);
  const status = orderStatus(order.status);
  return (
    <Card padding={14}>
      <Row gap={12}>
        <Column grow>
          <Text weight={700} lines={1}>
            {asText(item.title) || 'বই'}
          </Text>
          <Text note>{`পরিমাণ: ${asText(order.qty)} • ${sentMoney(item.price)}`}</Text>
        </Column>
        <Pill color={status.color}>{status.text}</Pill>
      </Row>
    </Card>
  );
}
