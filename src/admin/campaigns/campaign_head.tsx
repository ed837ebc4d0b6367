import { Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { CardTitle } from '../../kit/look/pressable_card';
import { ProgressBar } from '../../kit/look/progress_bar';
import { Text } from '../../kit/look/text';
import { asText, type JsonMap } from '../../util/parse';
import { countsOf } from './counts_of';
import { statusColor } from './status_color';

/** A campaign's name, and how it stands. */
export const CampaignHead = ({ campaign, lines }: { campaign: JsonMap; lines?: number }) => (
  <Row gap={8} align="start">
    <Text heading={3} level={2} lines={lines} grow>
      <CardTitle>{asText(campaign.name)}</CardTitle>
    </Text>
    <Pill color={statusColor(campaign.status)} solid={campaign.status === 'RUNNING'} size={12}>
      {asText(campaign.status_label)}
    </Pill>
  </Row>
);

/** How far a campaign has come: the part of its people for whom sending was tried. */
export function CampaignProgress({ campaign }: { campaign: JsonMap }) {
  const { sent, failed, total } = countsOf(campaign, 'sent', 'failed', 'total');
  return (
    <ProgressBar
      height={6}
      color={statusColor(campaign.status)}
      value={total > 0 ? (sent + failed) / total : 0}
    />
  );
}
