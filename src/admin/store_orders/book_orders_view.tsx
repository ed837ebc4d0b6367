import { Package } from 'lucide-react';
import { StoreOrdersDeskApi } from '../../api/desks/store_orders_calls';
import { Select } from '../../kit/fields/select';
import { Empty } from '../../kit/look/empty';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { usePage } from '../../kit/page/page_context';
import { asMap, asRecords, asText, type RecordMap } from '../../util/parse';
import { DeskPage } from '../shared/desk_page';

const STATUSES = ['PENDING', 'CONFIRMED', 'SHIPPED', 'DELIVERED', 'CANCELLED'].map((status) => ({
  value: status,
  label: status,
}));

/** Printed books: where they go, and how far they are. */
export function BookOrdersView() {
  const page = usePage();
  const orders = useLoad(async () => asRecords(await StoreOrdersDeskApi.adminBookOrders()), []);

  const setStatus = ({ id }: RecordMap, status: string) =>
    page.attempt(() => StoreOrdersDeskApi.adminUpdateOrderStatus(id, status));

  return (
    <DeskPage of={orders} retry onPull={undefined}>
      {(list) =>
        list.length > 0 ? (
          <LongList>
            {list.map((order) => (
              <OrderCard
                key={order.id}
                order={order}
                onStatus={(status) => setStatus(order, status)}
              />
            ))}
          </LongList>
        ) : (
          <Empty icon={<Package size={56} />}>কোনো অর্ডার নেই</Empty>
        )
      }
    </DeskPage>
  );
}

function OrderCard(props: { order: RecordMap; onStatus: (status: string) => unknown }) {
  const { order, onStatus } = props;
  const receiver = [asText(order.name), asText(order.phone)].filter(Boolean).join(' • ');
  const status = asText(order.status);
  return (
    <Card gap={10}>
      <Column gap={2}>
        <Text size={15} weight={700}>
          {`${asText(asMap(order.item).title) || 'বই'} × ${asText(order.qty) || '—'}`}
        </Text>
        <Text selectable>{receiver || '—'}</Text>
        {asText(order.address) && (
          <Text note selectable>
            {asText(order.address)}
          </Text>
        )}
      </Column>
      <Row gap={8}>
        <Text>{'স্ট্যাটাস: '}</Text>
        <Column grow maxWidth={240}>
          <Select
            small
            aria-label="স্ট্যাটাস"
            choices={STATUSES}
            value={status}
            unlisted={status}
            onChange={onStatus}
          />
        </Column>
      </Row>
    </Card>
  );
}
