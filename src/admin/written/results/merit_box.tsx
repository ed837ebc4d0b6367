/*
 * Tells an admin whether the merit list of an exam is open to students and, while it is closed,
 * offers a button to open it at once. What it says comes from the merit map handed in as a prop,
 * and the box keeps no state of its own. A press goes to publishMerit, which asks for confirmation
 * before it sends.
 */
import { Trophy } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asText, type JsonMap } from '../../../util/parse';
import type { WrittenSetup } from '../written_setup';
import { pendingIn } from './progress';
import { publishMerit } from './result_actions';

/** Whether students see the merit list, and the way to open it now. */
export function MeritBox({ setup, merit }: { setup: WrittenSetup; merit: JsonMap }) {
  const page = usePage();
  if (asFlag(merit.published)) {
    // The label may be empty: the dash and the label are then both left out of the headline.
    const since = asText(merit.published_label);
    return (
      <Row gap={8} data-key="merit-published">
        <Icon of={Trophy} size={20} color="teal" />
        <Text weight={700} color="teal" grow>
          {`মেধাতালিকা প্রকাশিত${since && ` — ${since}`}`}
        </Text>
      </Row>
    );
  }
  const pending = pendingIn(merit);
  // With 3 pending this is " (এখনো 3 টি খাতা বাকি)", and with 0 it is empty. The leading space
  // belongs to it, so that the sentence closes without a gap.
  const more = pending > 0 ? ` (এখনো ${pending} টি খাতা বাকি)` : '';
  return (
    <Box
      background="gold-wash"
      border="gold-line"
      radius={10}
      padding={[12, 14]}
      data-key="merit-closed"
    >
      <Column gap={10}>
        <Text size={13.5} height={1.65} color="marked">
          {`মেধাতালিকা এখনো বন্ধ — শিক্ষার্থীরা শুধু নিজের ফল দেখছেন। সবার খাতা দেখা শেষ হলে নিজে থেকেই খুলবে${more}।`}
        </Text>
        <Button
          kind="outlined"
          icon={<Trophy size={18} />}
          onPress={() => publishMerit(page, setup)}
          data-key="merit-publish-now"
        >
          মেধাতালিকা এখনই প্রকাশ করুন
        </Button>
      </Column>
    </Box>
  );
}
