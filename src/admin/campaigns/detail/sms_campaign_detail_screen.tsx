/*
 * Loads one SMS campaign with its report and recipients and draws them as a column of cards. Each
 * loaded value is copied into known, and the cards draw from that copy, so choosing another filter
 * doesn't empty the page. The same load goes to useFollow, with a condition read from the copied
 * status and counts. Until a first value has arrived, the page holds a spinner or the failure.
 */
import { useState } from 'react';
import { CampaignsDeskApi } from '../../../api/desks/campaigns_calls';
import { Spinner } from '../../../kit/look/button';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import type { SavedArgs } from '../../../resume/resumable';
import { errorMessage } from '../../../util/failure';
import { asList, asMap } from '../../../util/parse';
import { asCount } from '../../shared/figures';
import { useFollow } from '../../shared/use_follow';
import { CampaignCard } from './campaign_card';
import { ControlsCard } from './controls_card';
import { RecipientsCard } from './recipients_card';
import { ReportCard } from './report_card';

/** How often a campaign that is being sent is loaded anew, in milliseconds. */
const TICK = 5000;

interface Props {
  id: number;
}

/** One campaign: how far it is, whom it has reached, and what can be done about it. */
export function SmsCampaignDetailScreen({ id }: Props) {
  const [filter, setFilter] = useState<string | null>(null);
  const load = useLoad(async () => {
    const { campaign, report, rows } = await CampaignsDeskApi.adminSmsCampaign(id, filter);
    return { campaign: asMap(campaign), report: asMap(report), rows: asList(rows).map(asMap) };
  }, [id, filter]);
  // While another filter loads other recipients, the campaign above them stays.
  const [known, setKnown] = useState(load.value);
  // Setting state during rendering makes React render this component again before its children.
  // The comparison with known ends that after one more round; without it the rendering would never
  // settle.
  if (load.value && load.value !== known) setKnown(load.value);
  // The report counts as well as the status: a campaign that is DONE with 3 awaiting is still
  // followed, and one with 0 awaiting is not.
  useFollow(
    load,
    TICK,
    known?.campaign.status === 'RUNNING' || asCount(known?.report.awaiting) > 0,
  );
  // Once a campaign is known, a failed load adds a line above the cards and leaves them standing.
  return (
    <Page title="ক্যাম্পেইন" refreshes onPull={load.pull} fill={!known}>
      {known ? (
        <ResponsiveCenter maxWidth={760} padding={16}>
          <Column gap={14}>
            {load.failure !== null && (
              <Text color="error">{`⚠️ ${errorMessage(load.failure)}`}</Text>
            )}
            <CampaignCard campaign={known.campaign} />
            <ReportCard
              id={id}
              campaign={known.campaign}
              report={known.report}
              newest={load.newest}
            />
            <ControlsCard id={id} campaign={known.campaign} />
            <RecipientsCard
              of={load}
              rows={known.rows}
              filter={filter}
              onFilter={load.choosing(filter, setFilter)}
            />
          </Column>
        </ResponsiveCenter>
      ) : (
        <Column align="center" justify="center" padding={24} grow>
          {load.state.is === 'failed' ? (
            <Text align="center" color="error">{`⚠️ ${errorMessage(load.state.failure)}`}</Text>
          ) : (
            <Spinner color="primary" />
          )}
        </Column>
      )}
    </Page>
  );
}

// The key written here must be the one that resumeFrom reads. The filter is not saved, so a
// resumed screen begins with null, its initial state.
SmsCampaignDetailScreen.resumeAs = ({ id }: Props) => ({ id });
SmsCampaignDetailScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });
