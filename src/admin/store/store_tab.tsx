/*
 * Lists the store's items and opens the dialogs that add, change or delete one. The tab loads the
 * list once and hands it both to the rows and to the form, which needs the other items for its
 * link and for finding a new one. The button for a new item and the pencil of a row share one
 * function, told apart by whether an item is given.
 */
import { BookOpen, FileText, Library, type LucideIcon, Pencil, Plus, Trash2 } from 'lucide-react';
import { StoreDeskApi } from '../../api/desks/store_calls';
import { Button, IconButton } from '../../kit/look/button';
import { Card } from '../../kit/look/layout';
import { useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { usePage } from '../../kit/page/page_context';
import { sentMoney } from '../../util/money';
import { asFlag, asRecords, asText, type RecordMap } from '../../util/parse';
import { askToDelete } from '../shared/ask_to_delete';
import { DeskPage } from '../shared/desk_page';
import { EntryRow } from '../shared/entry_row';
import { ItemForm } from './item_form';

/** What students find in the store: documents, e-books and printed books. */
export function StoreTab() {
  const page = usePage();
  // `value` is undefined until the list has loaded, which the form accepts.
  const items = useLoad(async () => asRecords(await StoreDeskApi.adminContent()), []);

  // A tap beside a half-filled form takes nothing away.
  const edit = (item?: RecordMap) =>
    page.dialog(() => <ItemForm item={item} items={items.value} />, { dismissible: 'back' });

  const remove = (item: RecordMap) =>
    askToDelete(page, {
      title: 'মুছবেন?',
      text: `"${asText(item.title)}"`,
      yes: 'মুছুন',
      // Passed as a function, so that nothing is sent before `askToDelete` calls it.
      remove: () => StoreDeskApi.adminDeleteContent(item.id),
    });

  return (
    <DeskPage
      of={items}
      retry
      float={
        <Button fit icon={<Plus size={20} />} onPress={() => edit()}>
          নতুন আইটেম
        </Button>
      }
    >
      {(list) => (
        <LongList>
          {list.map((item) => (
            <ItemRow
              key={item.id}
              item={item}
              onEdit={() => edit(item)}
              onDelete={() => remove(item)}
            />
          ))}
        </LongList>
      )}
    </DeskPage>
  );
}

/**
 * Printed books, and kinds that aren't listed here, get the `Library` icon as the fallback in
 * `ItemRow`. The keys are `unknown` because `item.type` is looked up just as it was received.
 */
const ICONS = new Map<unknown, LucideIcon>([
  ['DOCUMENT', FileText],
  ['EBOOK', BookOpen],
]);

/**
 * Holds no state: both buttons only call back to the tab. A free item shows "ফ্রি" in place of its
 * price, whatever price is stored, and the last entry of `about` is false for an active item.
 */
const ItemRow = (props: { item: RecordMap; onEdit: () => unknown; onDelete: () => unknown }) => {
  const { item } = props;
  return (
    <Card padding={0}>
      <EntryRow
        icon={ICONS.get(item.type) ?? Library}
        color="primary"
        title={asText(item.title)}
        about={[
          asText(item.type),
          asFlag(item.is_free) ? 'ফ্রি' : sentMoney(item.price),
          !asFlag(item.is_active) && 'নিষ্ক্রিয়',
        ]}
        data-key={`item-${item.id}`}
      >
        <IconButton icon={<Pencil size={20} />} label="সম্পাদনা" onPress={props.onEdit} />
        <IconButton icon={<Trash2 size={20} />} label="মুছুন" color="red" onPress={props.onDelete} />
      </EntryRow>
    </Card>
  );
};
