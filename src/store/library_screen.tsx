import { BookOpen, FileText } from 'lucide-react';
import { StoreApi } from '../api/store_calls';
import { Empty } from '../kit/look/empty';
import { IconSquare } from '../kit/look/icon_square';
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { Renewing } from '../kit/page/renewing';
import { sentMoney } from '../util/money';
import { asMap, asText, type JsonMap } from '../util/parse';
import { ReadButton } from './read_button';
import { orderStatus } from './statuses';

interface Bought {
  items: JsonMap[];
  orders: JsonMap[];
}

/** One list that can't be had takes nothing from the other, and stays as it is known. */
async function readLibrary(known?: Bought): Promise<Bought> {
  const [items, orders] = await Promise.all([
    StoreApi.library().then(
      (list) => list.map(asMap),
      () => known?.items ?? [],
    ),
    StoreApi.myBookOrders().then(
      (list) => list.map(asMap),
      () => known?.orders ?? [],
    ),
  ]);
  return { items, orders };
}

/** What the student has bought to read, and the books on their way. */
export function LibraryScreen({ embedded = false }: { embedded?: boolean }) {
  const library = useLoad(readLibrary, []);
  return (
    <Page
      title="আমার লাইব্রেরি"
      embedded={embedded}
      head={<Renewing of={library} />}
      onPull={() => void library.reload()}
    >
      <Loaded of={library}>
        {({ items, orders }) => (
          <ResponsiveCenter maxWidth={780} padding={16}>
            <Column gap={24}>
              <Shelf title="কেনা কনটেন্ট" nothing="কেনা কোনো কনটেন্ট নেই">
                {items.map((item, at) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: an item is known by its place
                  <PurchasedCard key={at} item={item} />
                ))}
              </Shelf>
              <Shelf title="বইয়ের অর্ডার" nothing="কোনো অর্ডার নেই">
                {orders.map((order, at) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: an order is known by its place
                  <OrderCard key={at} order={order} />
                ))}
              </Shelf>
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

const Shelf = (props: { title: string; nothing: string; children: React.ReactNode[] }) => (
  <Column gap={10}>
    <Text heading={2}>{props.title}</Text>
    {props.children.length > 0 ? (
      <Cards gap={10}>{props.children}</Cards>
    ) : (
      <Empty small>{props.nothing}</Empty>
    )}
  </Column>
);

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
