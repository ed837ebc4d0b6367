/*
 * Shows the orders of printed books as cards and lets staff set the status of each. The loaded
 * list goes through `useAsShown`, which gets the facts that a card displays; a choice in a card's
 * select is sent through its `decide`, inside `page.attempt`, and its word for that order is shown
 * on the card. The card itself keeps no state.
 */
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
import { CardWord } from '../shared/decisions/card_word';
import { useAsShown } from '../shared/decisions/use_as_shown';
import { DeskPage } from '../shared/desk_page';

/**
 * The words of the server serve as labels too. A status that isn't among these five is still
 * shown, as the select gets it as `unlisted`.
 */
const STATUSES = ['PENDING', 'CONFIRMED', 'SHIPPED', 'DELIVERED', 'CANCELLED'].map((status) => ({
  value: status,
  label: status,
}));

const read = async () => asRecords(await StoreOrdersDeskApi.adminBookOrders());

/** Printed books: where they go, and how far they are. */
export function BookOrdersView() {
  const page = usePage();
  const orders = useLoad(read, []);
  const shown = useAsShown({
    name: 'book order',
    of: orders,
    // Every loaded order is shown, so the rows are the list itself.
    rows: (list) => list,
    idOf: ({ id }) => id,
    facts: orderFacts,
  });

  // Besides the request, `decide` gets a test for whether an order already has the wanted status.
  // Its argument may be missing, which counts as not having it.
  const setStatus = (order: RecordMap, status: string) =>
    page.attempt(() =>
      shown.decide(
        order,
        () => StoreOrdersDeskApi.adminUpdateOrderStatus(order.id, status),
        (now) => now?.status === status,
      ),
    );

  return (
    <DeskPage of={orders} retry onPull={undefined}>
      {(list) =>
        list.length > 0 ? (
          <LongList>
            {list.map((order) => (
              <OrderCard
                key={order.id}
                order={order}
                word={shown.word(order)}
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

/**
 * Used twice: for what `useAsShown` knows of an order and for what the card prints. Keep it that
 * way, so that both agree on what a person saw when deciding. Gaps are filled here: without a
 * title and quantity it gives "বই × —", and without a phone the name stands alone, with no dot
 * behind it.
 */
function orderFacts(order: RecordMap) {
  return {
    ordered: `${asText(asMap(order.item).title) || 'বই'} × ${asText(order.qty) || '—'}`,
    receiver: [asText(order.name), asText(order.phone)].filter(Boolean).join(' • '),
    address: asText(order.address),
    status: asText(order.status),
  };
}

function OrderCard(props: {
  order: RecordMap;
  word: string;
  /**
   * Called with the chosen status. The select goes on showing the order's own status until the
   * card is given a changed order.
   */
  onStatus: (status: string) => unknown;
}) {
  const { order, word, onStatus } = props;
  const { ordered, receiver, address, status } = orderFacts(order);
  return (
    <Card gap={10}>
      <Column gap={2}>
        <Text size={15} weight={700}>
          {ordered}
        </Text>
        <Text selectable>{receiver || '—'}</Text>
        {address && (
          <Text note selectable>
            {address}
          </Text>
        )}
      </Column>
      <CardWord>{word}</CardWord>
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
