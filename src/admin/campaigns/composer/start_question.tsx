/*
 * Puts a last yes-or-no question before a campaign goes out and resolves to a boolean; the sending
 * itself is left to the caller. The dialog is built from the preview: the number of recipients, a
 * price line from costLine that depends on the channel, and the people left out with the reasons.
 * An earlier campaign adds a warning from warningOf.
 */
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { PageRoute } from '../../../kit/page/navigator';
import { momentWithAge } from '../../../util/dates';
import { bn } from '../../../util/digits';
import { amountIn, bnMoney, exactBnMoney } from '../../../util/money';
import { asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { asCount } from '../../shared/figures';
import { costIn } from './channels';
import type { Channel, Earlier } from './composer';

/**
 * Completes the sentence on who gets what, so the words have to fit after "জনকে". The keys must
 * cover every Channel, since the dialog looks them up without a fallback.
 */
const MESSAGE = { sms: 'SMS', wa: 'WhatsApp বার্তা', wa_sms: 'WhatsApp (না গেলে SMS)' };

/** Asks once more before a campaign is sent, with its price: messages can't be taken back. */
export async function askToStart(
  page: PageRoute,
  preview: JsonMap,
  channel: Channel,
  earlier: Earlier | null,
): Promise<boolean> {
  const excluded = asCount(preview.excluded);
  // Shown only together with a count above zero, so reasons without excluded people stay hidden.
  const reasons = asList(preview.excluded_by).map((one) => asText(asMap(one).label));
  const answer = await page.dialog<boolean>((close) => (
    <Dialog
      title="সত্যিই পাঠাব?"
      actions={
        <>
          <Button kind="text" color="muted" onPress={() => close(false)}>
            থাক
          </Button>
          <Button fit fill="green" onPress={() => close(true)}>
            হ্যাঁ, পাঠান
          </Button>
        </>
      }
    >
      <Column gap={10}>
        <Text weight={700}>
          {`${bn(asCount(preview.recipients))} জনকে ${MESSAGE[channel]} যাবে।`}
        </Text>
        <Text size={14} height={1.6}>
          {costLine(preview, channel)}
        </Text>
        {earlier && (
          <Text weight={700} color="error">
            {warningOf(earlier)}
          </Text>
        )}
        {excluded > 0 && (
          <Text note>{`${bn(excluded)} জনকে বাদ দেওয়া হয়েছে (${reasons.join(', ')})।`}</Text>
        )}
        <Text size={13.5} color="error">
          {channel === 'wa' ? '⚠️ পাঠানো বার্তা ফেরানো যায় না।' : '⚠️ পাঠানো SMS ফেরানো যায় না, আর টাকা ফেরত আসে না।'}
        </Text>
      </Column>
    </Dialog>
  ));
  // The dialog may also close without either button being pressed. Comparing with true makes every
  // such ending a no.
  return answer === true;
}

/** Warns of an earlier campaign with the same words: who is in both lists gets the message twice. */
function warningOf({ at, id }: Earlier): string {
  const time = momentWithAge(at.toISOString());
  // A null id stands for a send whose answer never came, so this text only says that it may have
  // gone and asks to look at the earlier campaigns first. With an id the earlier send is certain.
  return id === null
    ? `⚠️ এই বার্তা একবার পাঠানো হয়েছিল (${time}), উত্তর আসেনি — হয়তো গেছে। আগে "আগের ক্যাম্পেইন" দেখে নিন, নইলে কেউ কেউ এটা দুবার পাবেন।`
    : `⚠️ এই বার্তা একবার পাঠানো হয়ে গেছে (${time})। তখনকার কেউ এবারের তালিকায় থাকলে তিনি এটা দুবার পাবেন।`;
}

function costLine(preview: JsonMap, channel: Channel): string {
  const estimate = asMap(preview.estimate);
  if (channel === 'wa') {
    return `আনুমানিক খরচ ${exactBnMoney(estimate.cost_wa)} (প্রতি বার্তা ${exactBnMoney(estimate.wa_rate)})। SMS-এ কিছুই যাবে না।`;
  }
  // Nobody knows beforehand how many will fall back to SMS, so the total is given as a ceiling and
  // not as an estimate.
  if (channel === 'wa_sms') {
    return `WhatsApp ${exactBnMoney(estimate.cost_wa)}, আর যাঁদের কাছে পৌঁছাবে না তাঁদের SMS — সব মিলিয়ে **সর্বোচ্চ** ${exactBnMoney(estimate.cost_wa_sms_max)}।`;
  }
  const told = asText(asMap(preview.gateway).balance);
  const amount = amountIn(told);
  // A balance that can't be read as an amount is still shown, by way of bnMoney; one that can goes
  // through the same exact format as the cost beside it.
  const balance = amount === null ? bnMoney(told) : exactBnMoney(amount);
  const cost = `আনুমানিক খরচ ${exactBnMoney(costIn(preview, 'cost_sms'))} (${bn(asCount(estimate.segments))} সেগমেন্ট × ${exactBnMoney(estimate.rate)})।`;
  // An empty balance drops the whole sentence about it, so that no blank figure is shown.
  return told ? `${cost} এখন ব্যালেন্স ${balance}।` : cost;
}
