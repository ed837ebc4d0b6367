/*
 * Puts one StoreListView per kind of item behind a tab.
 */
import { Page } from '../kit/page/page';
import { Tabs } from '../kit/page/tabs';
import { StoreListView } from './store_list';

/**
 * The type goes unchanged through StoreListView into StoreApi.store, so its spelling matters to
 * the backend; the label is only shown.
 */
const KINDS = [
  { type: 'document', label: 'ডকুমেন্টস' },
  { type: 'ebook', label: 'ইবুক' },
  { type: 'book', label: 'বুক শপ' },
];

/** All that is for sale besides courses and premium. */
export function StoreHubScreen({ embedded = false }: { embedded?: boolean }) {
  return (
    <Page title="স্টোর" embedded={embedded} fill>
      <Tabs
        tabs={KINDS.map(({ type, label }) => ({
          label,
          view: <StoreListView type={type} />,
        }))}
      />
    </Page>
  );
}
