import { RefreshCw } from 'lucide-react';
import { useEffect, useState } from 'react';
import { IconButton, Spinner } from '../../../kit/look/button';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { useAgain } from '../../../kit/page/comeback';
import { Page } from '../../../kit/page/page';
import type { SavedArgs } from '../../../trail/resumable';
import { CampaignCard } from './campaign_card';
import { CampaignWatch } from './campaign_watch';
import { ControlsCard } from './controls_card';
import { RecipientsCard } from './recipients_card';
import { ReportCard } from './report_card';

/** So often, in milliseconds, a campaign that moves is asked for. */
const TICK = 5000;

interface Props {
  id: number;
}

/** One campaign: how far it is, whom it has reached, and what can be done about it. */
export function SmsCampaignDetailScreen({ id }: Props) {
  const [watch] = useState(() => new CampaignWatch(id));
  const { campaign, report, rows, filter, error, isBusy } = useValue(watch.state);
  useEffect(() => {
    void watch.load();
    const timer = setInterval(() => void watch.tick(), TICK);
    return () => clearInterval(timer);
  }, [watch]);
  useAgain('return', () => watch.asked, watch.load);
  return (
    <Page
      title="ক্যাম্পেইন"
      actions={
        <IconButton
          icon={<RefreshCw size={22} />}
          label="রিফ্রেশ"
          disabled={isBusy}
          onPress={() => watch.load()}
        />
      }
      fill={!campaign}
    >
      {campaign ? (
        <ResponsiveCenter maxWidth={760} padding={16}>
          <Column gap={14}>
            {error && <Text color="error">{`⚠️ ${error}`}</Text>}
            <CampaignCard campaign={campaign} />
            <ReportCard watch={watch} campaign={campaign} report={report} />
            <ControlsCard watch={watch} campaign={campaign} />
            <RecipientsCard rows={rows} filter={filter} onFilter={watch.show} />
          </Column>
        </ResponsiveCenter>
      ) : (
        <Column align="center" justify="center" padding={24} grow>
          {error ? (
            <Text align="center" color="error">{`⚠️ ${error}`}</Text>
          ) : (
            <Spinner color="primary" />
          )}
        </Column>
      )}
    </Page>
  );
}

SmsCampaignDetailScreen.resumeAs = ({ id }: Props) => ({ id });
SmsCampaignDetailScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });
