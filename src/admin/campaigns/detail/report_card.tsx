/*
 * Shows what became of a campaign's messages, and offers a paid SMS to the people whom WhatsApp
 * missed. ReportCard only draws the counts. SmsFallback does the paid part in a fixed order: it
 * loads the newest figures, asks through FallbackQuestion, and only then sends the command. The
 * number of missed people reaches the question as a Value, so that it can change while the
 * question is open.
 */
import { MessageSquareText } from 'lucide-react';
import { useEffect, useRef } from 'react';
import { CampaignsDeskApi } from '../../../api/desks/campaigns_calls';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Card, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { useValue } from '../../../kit/look/use_value';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import { exactBnMoney } from '../../../util/money';
import { asText, type JsonMap } from '../../../util/parse';
import { Value } from '../../../util/value';
import { PROVIDER } from '../../shared/sms_provider';
import { countsOf } from '../counts_of';
import { useCommand } from './use_command';

/**
 * SmsFallback takes its id and newest from these props, and gets the failed count under the name
 * missed.
 */
interface Props {
  id: number;
  campaign: JsonMap;
  report: JsonMap;
  /** Loads the figures anew. */
  newest: () => Promise<unknown>;
}

/** Whom the message has reached, and by which way. */
export function ReportCard({ id, campaign, report, newest }: Props) {
  const { total, delivered, seen, replied, awaiting, failed, skipped, sms_sent, via_wa } = countsOf(
    report,
    'total',
    'delivered',
    'seen',
    'replied',
    'awaiting',
    'failed',
    'skipped',
    'sms_sent',
    'via_wa',
  );
  // A report without any people draws no card at all, rather than a heading over empty figures.
  if (total < 1) return null;
  // Receipts come only from WhatsApp, so the delivered count is shown only where it was used. With
  // 0 by WhatsApp and 50 by SMS, the card shows the 50, the cost and the note on missing receipts,
  // but neither a delivered pill nor the SMS offer.
  const hasWhatsapp = via_wa > 0;
  return (
    <Card gap={10}>
      <Row gap={8} wrap>
        <Text heading={3} level={2}>
          📋 পৌঁছেছে কি না
        </Text>
        <Pill color="grey">{asText(campaign.channel_label)}</Pill>
      </Row>
      <Row gap={6} wrap>
        {hasWhatsapp && <Pill color="green" solid>{`পৌঁছেছে ${bn(delivered)}`}</Pill>}
        {seen > 0 && <Pill color="blue">{`দেখেছেন ${bn(seen)}`}</Pill>}
        {replied > 0 && <Pill color="purple">{`উত্তর দিয়েছেন ${bn(replied)}`}</Pill>}
        {awaiting > 0 && <Pill color="amber">{`সারিতে ${bn(awaiting)}`}</Pill>}
        {failed > 0 && <Pill color="error">{`পৌঁছায়নি ${bn(failed)}`}</Pill>}
        {skipped > 0 && <Pill color="amber">{`অপ্ট-আউট ${bn(skipped)}`}</Pill>}
        {sms_sent > 0 && <Pill color="grey">{`SMS-এ পাঠানো ${bn(sms_sent)}`}</Pill>}
        {hasWhatsapp && sms_sent > 0 && <Pill color="grey">{`WhatsApp-এ ${bn(via_wa)}`}</Pill>}
        <Pill color="brand">{`আসল খরচ ${exactBnMoney(report.cost)}`}</Pill>
      </Row>
      {sms_sent > 0 && (
        <Text note>
          {`ℹ️ SMS-এ পাঠানো ${bn(sms_sent)} জনের ব্যাপারে "পৌঁছেছে কি না" জানা যায় না — ${PROVIDER} কোনো রসিদ দেয় না। WhatsApp-এ পাঠানো বার্তাগুলোরই কেবল টিক আসে।`}
        </Text>
      )}
      {hasWhatsapp && seen < delivered && (
        <Text note>
          {`ℹ️ "দেখেছেন" সংখ্যাটা কম দেখানোই স্বাভাবিক — নীল টিক কেবল তখনই আসে যখন প্রাপক নিজে read receipt চালু রেখেছেন। আসল খবর "পৌঁছেছে"।`}
        </Text>
      )}
      {hasWhatsapp && <SmsFallback id={id} missed={failed} newest={newest} />}
    </Card>
  );
}

/** Writes by SMS to those whom WhatsApp did not reach. */
function SmsFallback({ id, missed, newest }: Pick<Props, 'id' | 'newest'> & { missed: number }) {
  const page = usePage();
  const act = useCommand();
  /** The count as a `Value`: the open question follows it while more messages fail. */
  const count = useRef(new Value(missed));
  // Carries each new figure from the props into the Value. The ref keeps the first Value for the
  // life of the component, so an open question goes on listening to the same one.
  useEffect(() => {
    count.current.now = missed;
  }, [missed]);
  // Stops without asking if the figures couldn't be loaded, or if the page is no longer shown by
  // then.
  const send = async () => {
    // The page may have been open for long: the question has to name the figure of now.
    if (!(await page.attempt(newest)) || !page.shown) return;
    // Hands over the Value and not the number: a number would stay as it was when the question
    // opened.
    const sure = await page.dialog<boolean>((close) => (
      <FallbackQuestion missed={count.current} close={close} />
    ));
    // Closing the dialog without an answer counts as a no, just like the button for it.
    if (!sure) return;
    await act(() => CampaignsDeskApi.adminSmsCampaignSmsFallback(id), 'SMS-এ পাঠানো শুরু হয়েছে');
  };
  // Stands after the hooks, because React needs them to run in the same order on each render, also
  // when nobody was missed.
  if (missed < 1) return null;
  return (
    <>
      <Button kind="outlined" icon={<MessageSquareText size={18} />} onPress={send}>
        {`যাঁদের কাছে পৌঁছায়নি (${bn(missed)} জন) — SMS-এ পাঠান`}
      </Button>
      <Text size={13.5} color="error">
        ⚠️ এখানে টাকা খরচ হবে — প্রতিজনের SMS-এর দাম আলাদা।
      </Text>
    </>
  );
}

/** Asks before text messages are paid for, with the number of people as it is now. */
function FallbackQuestion(props: { missed: Value<number>; close: (answer: boolean) => void }) {
  const { close } = props;
  // Draws the question anew whenever the Value changes. If the count goes from 12 to 13, the text
  // names 13 and the key replaces the button; if it falls to 0, the button is disabled.
  const missed = useValue(props.missed);
  return (
    <Dialog
      title="SMS-এ পাঠাব?"
      actions={
        <>
          <Button kind="text" color="muted" onPress={() => close(false)}>
            থাক
          </Button>
          {/* A new button for each figure takes no press at first: nobody agrees to one they haven't read. */}
          <Button key={missed} kind="text" fit disabled={missed < 1} onPress={() => close(true)}>
            হ্যাঁ, পাঠান
          </Button>
        </>
      }
    >
      <Text>
        {`WhatsApp-এ যাঁদের কাছে পৌঁছায়নি, সেই ${bn(missed)} জনকে SMS-এ পাঠানো হবে। এখানে টাকা খরচ হবে, আর পাঠানো SMS ফেরানো যায় না।`}
      </Text>
    </Dialog>
  );
}
