/*
 * Loads the sales figures once and lays them out as three totals and two lists. The answer stays
 * loosely typed down to the place where it is drawn: the totals go through sentFigure, and Group
 * turns the unknown lists into rows before handing them to PlanSale or Buyer. Both lists share
 * Group, which also decides when the words for an empty list take their place.
 */
import { User } from 'lucide-react';
import { PlansDeskApi } from '../../api/desks/plans_calls';
import { Empty } from '../../kit/look/empty';
import { Figure, Figures } from '../../kit/look/figure';
import { Icon } from '../../kit/look/icon';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { useLoad } from '../../kit/page/load';
import { sentMoney, spacedMoney } from '../../util/money';
import { asList, asMap, asText, type JsonMap } from '../../util/parse';
import { DeskPage } from '../shared/desk_page';
import { sentFigure } from '../shared/figures';

/** What the plans have brought in, and who bought them last. */
export function PlanSalesTab() {
  const sales = useLoad(PlansDeskApi.adminPlanSales, []);
  // The function inside DeskPage gets the loaded answer as `told`, so the fields can be read there
  // without a check for a value that has yet to come.
  return (
    <DeskPage of={sales} maxWidth={900}>
      {(told) => (
        <Column gap={24}>
          <Figures>
            <Figure label="মোট ক্রেতা" value={sentFigure(told.total_buyers)} />
            <Figure label="মোট আয় (৳)" value={sentFigure(told.total_revenue)} />
            <Figure label="অপেক্ষমাণ" value={sentFigure(told.pending)} />
          </Figures>
          <Group
            title="প্ল্যান অনুযায়ী"
            none="এখনো কোনো প্ল্যান বিক্রি হয়নি"
            of={told.plans}
            show={(plan) => <PlanSale plan={plan} />}
          />
          <Group
            title="সাম্প্রতিক ক্রেতা"
            none="তালিকা খালি"
            of={told.recent}
            show={(buyer) => <Buyer buyer={buyer} />}
          />
        </Column>
      )}
    </DeskPage>
  );
}

/**
 * Draws a titled list whose rows are shaped by `show`. The heading stays when there are no rows,
 * with the text of `none` below it.
 */
function Group(props: {
  title: string;
  none: string;
  of: unknown;
  show: (row: JsonMap) => React.ReactNode;
}) {
  // The value is unchecked data from the backend, so the list and then its rows are converted
  // here. `show` can therefore read fields without checking that a row is an object.
  const rows = asList(props.of).map(asMap);
  return (
    <Column gap={10}>
      <Text heading={2}>{props.title}</Text>
      {rows.length > 0 ? (
        <Cards gap={8}>{rows.map(props.show)}</Cards>
      ) : (
        <Empty small>{props.none}</Empty>
      )}
    </Column>
  );
}

/**
 * One row of the sales by plan: price and length on the left, buyers and revenue on the right. The
 * length is called `days` in these rows, whereas a stored plan has `duration_days`, so the two
 * kinds of record can't be swapped.
 */
const PlanSale = ({ plan }: { plan: JsonMap }) => (
  <Card padding={[12, 16]}>
    <Row gap={12}>
      <Column grow gap={2}>
        <Text size={15} weight={700}>
          {asText(plan.name)}
        </Text>
        <Text color="muted">{`${spacedMoney(plan.price)} • ${asText(plan.days)} দিন`}</Text>
      </Column>
      <Column align="end" gap={2}>
        <Text weight={700}>{`${asText(plan.buyers)} জন`}</Text>
        <Text size={13.5} color="teal">
          {spacedMoney(plan.revenue)}
        </Text>
      </Column>
    </Row>
  </Card>
);

/**
 * One recent purchase. The no-break space ties the bullet to the price, so a long plan name wraps
 * before the bullet and the price doesn't stand alone on the next line. `when` is printed as the
 * text that came, without being read as a date.
 */
const Buyer = ({ buyer }: { buyer: JsonMap }) => (
  <Row gap={12}>
    <Icon of={User} size={20} color="muted" />
    <Column grow={2}>
      <Text lines={1}>{asText(buyer.name)}</Text>
      <Text note lines={1}>{`${asText(buyer.mobile)} • ${asText(buyer.when)}`}</Text>
    </Column>
    <Text
      size={13.5}
      align="end"
      grow
    >{`${asText(buyer.plan)} •\u00a0${sentMoney(buyer.price)}`}</Text>
  </Row>
);
