import { Page } from '../../kit/page/page';
import { Tabs } from '../../kit/page/tabs';
import { MadeAnew } from '../shared/made_anew';
import { BookOrdersView } from './book_orders_view';
import { PurchasesView } from './purchases_view';

/** What people have paid for or ordered in the store, and what somebody has to do about it. */
export const StoreOrdersTab = () => (
  <Page embedded fill>
    <Tabs
      tabs={[
        {
          label: 'ডিজিটাল কেনা',
          view: (
            <MadeAnew>
              <PurchasesView />
            </MadeAnew>
          ),
        },
        {
          label: 'বইয়ের অর্ডার',
          view: (
            <MadeAnew>
              <BookOrdersView />
            </MadeAnew>
          ),
        },
      ]}
    />
  </Page>
);
