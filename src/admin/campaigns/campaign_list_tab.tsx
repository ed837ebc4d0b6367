/*
 * Loads the SMS campaigns and shows each as a card that opens its detail screen. Rows keep the
 * order of the backend's reply, as nothing is sorted here. The cards read their counts through
 * `countsOf`, as the progress bar does, so the pills and the bar rest on the same figures.
 */
import { CampaignsDeskApi } from '../../api/desks/campaigns_calls';
import { Empty } from '../../kit/look/empty';
import { Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { PressableCard } from '../../kit/look/pressable_card';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { exactBnMoney } from '../../util/money';
import { asRecords, asText, type RecordMap } from '../../util/parse';
import { SmsCampaignDetailScreen } from '../pages';
import { DeskPage } from '../shared/desk_page';
import { CampaignHead, CampaignProgress } from './campaign_head';
import { countsOf } from './counts_of';

/** Every campaign that there was, the newest first. */
export function CampaignListTab() {
  const campaigns = useLoad(
    async () => asRecords((await CampaignsDeskApi.adminSmsCampaigns()).rows),
    [],
  );
  // An empty list is a successful load with its own text; a failed one is left to `DeskPage` and
  // its retry.
  return (
    <DeskPage of={campaigns} retry>
      {(rows) =>
        rows.length > 0 ? (
          <Cards gap={10}>
            {rows.map((campaign) => (
              <CampaignCard key={campaign.id} campaign={campaign} />
            ))}
          </Cards>
        ) : (
          <Empty>এখনো কোনো ক্যাম্পেইন হয়নি।</Empty>
        )
      }
    </DeskPage>
  );
}

function CampaignCard({ campaign }: { campaign: RecordMap }) {
  const page = usePage();
  // The pill counts only what was sent, while the bar also counts failures. With 40 sent, 5 failed
  // and 50 in total, the pill says 40/50 and the bar stands at 0.9. The failure pill appears only
  // above zero.
  const { sent, total, failed } = countsOf(campaign, 'sent', 'total', 'failed');
  return (
    <PressableCard
      onPress={() => void page.push(<SmsCampaignDetailScreen id={campaign.id} />)}
      background="surface"
      border="hairline"
      radius={14}
      padding={14}
    >
      <Column gap={8}>
        <CampaignHead campaign={campaign} lines={2} />
        <Text note lines={1}>
          {asText(campaign.audience_name)}
        </Text>
        <CampaignProgress campaign={campaign} />
        <Row gap={6} wrap>
          <Pill color="green">{`${bn(sent)}/${bn(total)} গেছে`}</Pill>
          {failed > 0 && <Pill color="error">{`${bn(failed)} ব্যর্থ`}</Pill>}
          <Pill color="brand">{`খরচ ${exactBnMoney(campaign.cost)}`}</Pill>
        </Row>
      </Column>
    </PressableCard>
  );
}
