/*
 * Shows a payment with its buyer, plan and price, and passes the decision on through onDecide. The
 * one piece of state, `sent`, records which answer is under way: it makes the pressed button busy
 * and disables the other. It is set before the request starts and cleared when that ends, whatever
 * the outcome.
 */
import { Check, X } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../kit/look/button';
import { Box, Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { sentMoney } from '../../util/money';
import { asMap, asText, type JsonMap } from '../../util/parse';

/** A payment for a plan, with the two answers to it. While one is on its way there is no other. */
export function RequestCard(props: {
  request: JsonMap;
  /**
   * The promise has to last as long as the request, since the buttons are released when it
   * settles.
   */
  onDecide: (approve: boolean) => Promise<unknown>;
}) {
  // Null means that no answer is under way, true an approval, false a refusal. Tests must compare
  // with `===`: a plain `!sent` would take the idle state for a refusal.
  const [sent, setSent] = useState<boolean | null>(null);
  const { user, plan, sender_number, txn_id } = props.request;
  // User and plan are nested records of unknown shape, so they are converted before their fields
  // are read.
  const [buyer, wanted] = [asMap(user), asMap(plan)];
  // Both texts are needed up front, as their line is left out when both are empty. With just one
  // of them, the other shows as a dash.
  const [sender, txn] = [asText(sender_number), asText(txn_id)];
  const decide = async (approve: boolean) => {
    setSent(approve);
    // `finally` frees the buttons after a failure too, so the answer can be given again. It
    // doesn't swallow the error, which reaches whoever called `decide`.
    await props.onDecide(approve).finally(() => setSent(null));
  };
  return (
    <Card gap={10}>
      <Column gap={2}>
        <Row gap={10} align="start">
          <Text size={15} weight={700} grow>
            {`${asText(buyer.name) || '—'} • ${asText(buyer.mobile)}`}
          </Text>
          <Text size={15} weight={700} whole>
            {sentMoney(wanted.price)}
          </Text>
        </Row>
        <Text color="muted">{`${asText(wanted.name)} • ${asText(wanted.duration_days)} দিন`}</Text>
        {(sender || txn) && (
          <Text size={13.5} selectable>
            {`প্রেরক: ${sender || '—'}  •  TrxID: ${txn || '—'}`}
          </Text>
        )}
      </Column>
      <Row gap={10}>
        <Box grow>
          <Button
            icon={<Check size={18} />}
            busy={sent === true}
            disabled={sent === false}
            onPress={() => decide(true)}
          >
            অনুমোদন
          </Button>
        </Box>
        <Button
          kind="outlined"
          color="red"
          fit
          icon={<X size={18} />}
          busy={sent === false}
          disabled={sent === true}
          onPress={() => decide(false)}
        >
          বাতিল
        </Button>
      </Row>
    </Card>
  );
}
