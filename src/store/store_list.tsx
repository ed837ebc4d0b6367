/*
 * Loads the items of one kind and lists them as cards, or shows an empty notice. Both
 * StoreHubScreen and StoreScreen place it inside a Page of their own, which is why the Page here
 * is embedded.
 */
import { Package } from 'lucide-react';
import { StoreApi } from '../api/store_calls';
import { Empty } from '../kit/look/empty';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Heading } from '../kit/page/bar';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { Renewing } from '../kit/page/renewing';
import { asRecords } from '../util/parse';
import { ItemCard } from './item_card';

/** Everything of one kind that is for sale: "document", "ebook" or "book". */
export function StoreListView({ type, title }: { type: string; title?: string }) {
  // The type is a dependency of the load, so a view that is given another type reads that list
  // instead of keeping the old one.
  const items = useLoad(async () => asRecords(await StoreApi.store(type)), [type]);
  // Pulling is offered only once there is a value. Until then onPull is undefined and Loaded alone
  // shows how the first load stands.
  return (
    <Page embedded head={<Renewing of={items} />} onPull={items.value ? items.pull : undefined}>
      <Loaded of={items} retry={false}>
        {(list) =>
          list.length === 0 ? (
            <Empty icon={<Package size={56} />}>এখনো কিছু যোগ হয়নি</Empty>
          ) : (
            <ResponsiveCenter maxWidth={900} padding={16}>
              <Column gap={12}>
                {title && <Heading>{title}</Heading>}
                <Cards gap={12}>
                  {list.map((item) => (
                    <ItemCard key={item.id} item={item} />
                  ))}
                </Cards>
              </Column>
            </ResponsiveCenter>
          )
        }
      </Loaded>
    </Page>
  );
}
