/*
 * Draws the store card of one raw item record, with its price, what the student can do with it and
 * its linked counterpart. ItemCard hands the same record to Action, which chooses the controls by
 * type and flags, and to Linked, which may add a line beneath. Buying and unlocking get the
 * current page and go on in buy_item.tsx, while printed books go through OrderButton.
 */
import { BookOpen, FileText, Library, LockOpen, type LucideIcon, Star } from 'lucide-react';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { IconSquare } from '../kit/look/icon_square';
import { Card, Column, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { usePage } from '../kit/page/page_context';
import { sentMoney } from '../util/money';
import { asFlag, asRecords, asText, type RecordMap } from '../util/parse';
import { buyItem, unlockItem } from './buy_item';
import { OrderButton } from './order_book';
import { ReadButton } from './read_button';

interface Props {
  item: RecordMap;
}

/** One thing that is for sale, and what this student can do with it. */
export function ItemCard({ item }: Props) {
  const isFree = asFlag(item.is_free);
  return (
    <Card padding={14} gap={10}>
      <Row gap={12} align="start">
        <IconSquare icon={iconOf(item)} color="primary" large />
        <Column grow gap={2}>
          <Text size={15.5} weight={700} height={1.45}>
            {asText(item.title)}
          </Text>
          {asText(item.author) && <Text note>{asText(item.author)}</Text>}
          {asText(item.description) && (
            <Text note lines={2}>
              {asText(item.description)}
            </Text>
          )}
        </Column>
      </Row>
      <Row gap={10} wrap justify="between">
        <Text mono={!isFree} size={17} weight={700} color={isFree ? 'green' : 'primary'} whole>
          {isFree ? 'ফ্রি' : sentMoney(item.price)}
        </Text>
        <Action item={item} />
      </Row>
      <Linked item={item} />
    </Card>
  );
}

/**
 * The keys are `unknown`, so a raw `type` can be looked up unchecked. A type that isn't listed, or
 * is missing, gets the Library icon in `iconOf`.
 */
const ICONS = new Map<unknown, LucideIcon>([
  ['DOCUMENT', FileText],
  ['EBOOK', BookOpen],
]);
const iconOf = ({ type }: RecordMap) => ICONS.get(type) ?? Library;

function Action({ item }: Props) {
  const page = usePage();
  // The order of these checks matters. A `BOOK` is ordered whatever its flags say, and owned or
  // free comes before pending, so an item that is both owned and pending can be read. Only what
  // passes all three is offered for points or money.
  if (item.type === 'BOOK') return <OrderButton book={item} />;
  if (asFlag(item.owned) || asFlag(item.is_free)) return <ReadButton url={item.file_url} />;
  if (asFlag(item.pending)) return <Pill color="amber">অপেক্ষমাণ</Pill>;
  return (
    <Row gap={8} wrap justify="end">
      <Button
        kind="outlined"
        fit
        small
        icon={<Star size={17} />}
        onPress={() => unlockItem(page, item)}
      >
        পয়েন্টে
      </Button>
      <Button fit small icon={<LockOpen size={17} />} onPress={() => buyItem(page, item)}>
        {sentMoney(item.price)}
      </Button>
    </Row>
  );
}

/** What is for sale in its other form: a book tells of its e-book, anything else sells its printed copy. */
function Linked({ item }: Props) {
  // Wrapped in a list to go through `asRecords`; where no record comes back, nothing is drawn.
  const [linked] = asRecords([item.linked]);
  if (!linked) return null;
  // The button gets the linked record, not the item on the card, so the order is for the printed
  // copy.
  if (item.type !== 'BOOK') {
    return (
      <Row justify="end">
        <OrderButton book={linked} linked />
      </Row>
    );
  }
  // For a book this is only a line of text with the e-book's title and price; it has nothing to
  // press.
  const price = asFlag(linked.is_free) ? 'ফ্রি' : sentMoney(linked.price);
  return (
    <Row gap={8} align="start">
      <Icon of={BookOpen} size={18} color="deep-teal" />
      <Text size={13.5} color="deep-teal" grow>
        {`ইবুকও আছে: ${asText(linked.title)} (${price})`}
      </Text>
    </Row>
  );
}
