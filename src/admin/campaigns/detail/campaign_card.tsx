/*
 * Draws one campaign from its record, from the head and the audience down to the message, the
 * progress and the counts. It keeps no state and sends nothing, so its figures change only when
 * the parent hands in a newer record.
 */
import { Box, Card, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { exactBnMoney } from '../../../util/money';
import { asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { CampaignHead, CampaignProgress } from '../campaign_head';
import { countsOf } from '../counts_of';

/** What is sent to whom, and how far that is. */
export function CampaignCard({ campaign }: { campaign: JsonMap }) {
  // The total, the sent and the pending count are shown even at zero; failed and skipped ones only
  // above it. The estimate for the rest depends on pending: with 0 pending only the actual cost
  // remains.
  const { total, sent, failed, pending, skipped } = countsOf(
    campaign,
    'total',
    'sent',
    'failed',
    'pending',
    'skipped',
  );
  // The rules lie two levels down in the audience's data. An empty list hides the whole line.
  const rules = asList(asMap(asMap(campaign.audience_meta).exclude).rules).map(asText);
  // An empty text is falsy, which keeps the warning at the bottom away.
  const problem = asText(campaign.last_error);
  return (
    <Card gap={10}>
      <CampaignHead campaign={campaign} />
      <Text note>{asText(campaign.audience_name)}</Text>
      {rules.length > 0 && (
        <Text size={13.5} color="error">{`বাদ দেওয়া হয়েছে: ${rules.join(', ')}`}</Text>
      )}
      <Box background="neutral-wash" radius={10} padding={12}>
        <Text size={14.5} height={1.6} selectable>
          {asText(campaign.message)}
        </Text>
      </Box>
      <CampaignProgress campaign={campaign} />
      <Row gap={6} wrap>
        <Pill color="grey">{`মোট ${bn(total)}`}</Pill>
        <Pill color="green">{`গেছে ${bn(sent)}`}</Pill>
        {failed > 0 && <Pill color="error">{`ব্যর্থ ${bn(failed)}`}</Pill>}
        <Pill color="amber">{`বাকি ${bn(pending)}`}</Pill>
        <Pill color="brand">{`খরচ ${exactBnMoney(campaign.cost)}`}</Pill>
        {pending > 0 && (
          <Pill color="grey">{`বাকির আনুমানিক ${exactBnMoney(campaign.estimated_cost)}`}</Pill>
        )}
        {skipped > 0 && <Pill color="grey">{`বাদ ${bn(skipped)}`}</Pill>}
      </Row>
      {problem && <Text size={14} color="error">{`⚠️ ${problem}`}</Text>}
    </Card>
  );
}
