import { type ReactNode, useContext } from 'react';
import { Page } from '../../kit/page/page';
import { SeenContext } from '../../kit/page/page_context';
import { Tabs } from '../../kit/page/tabs';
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

/** Whoever turns to it again decides by a list that is new. */
const MadeAnew = ({ children }: { children: ReactNode }) => useContext(SeenContext) && children;
