import { Page } from '../../kit/page/page';
import { Tabs } from '../../kit/page/tabs';
import { MadeAnew } from '../shared/made_anew';
import { CampaignListTab } from './campaign_list_tab';
import { ComposeTab } from './composer/compose_tab';

/** One message to many people: a new one, and those that there were. */
export const BulkSmsScreen = () => (
  <Page title="মার্কেটিং SMS" fill>
    <Tabs
      tabs={[
        { label: 'নতুন ক্যাম্পেইন', view: <ComposeTab /> },
        {
          label: 'আগের ক্যাম্পেইন',
          view: (
            <MadeAnew>
              <CampaignListTab />
            </MadeAnew>
          ),
        },
      ]}
    />
  </Page>
);
