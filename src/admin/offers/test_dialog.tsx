/*
 * A small form sends one of the two reminders to a typed number and then shows the outcome under
 * the fields. The request runs inside `work.run`, and `work.busy` disables the button and changes
 * its words. `resultOf` makes one text of the reply, which is kept as state. Sending does not
 * close the dialog, so the outcome can be read and another reminder tried.
 */
import { useState } from 'react';
import { OffersDeskApi } from '../../api/desks/offers_calls';
import { Chips } from '../../kit/fields/chips';
import { TextField } from '../../kit/fields/text_field';
import { Button } from '../../kit/look/button';
import { Text } from '../../kit/look/text';
import { ascii } from '../../util/digits';
import { asFlag, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { useDialogWork } from '../shared/dialogs/dialog_work';
import { WorkDialog } from '../shared/dialogs/work_dialog';

/**
 * `as const` keeps the values as the literals 1 and 2, which the state `which` is limited to.
 */
const REMINDERS = [
  { value: 1, label: 'আগের দিনের' },
  { value: 2, label: 'পরীক্ষার দিনের' },
] as const;

/** Sends one of an offer's reminders to a number at once, and shows what went out. */
export function TestDialog({ offer, close }: { offer: RecordMap; close: () => void }) {
  const [mobile, setMobile] = useState('');
  const [which, setWhich] = useState<1 | 2>(1);
  const [result, setResult] = useState('');
  const work = useDialogWork();
  const send = () =>
    work.run(async () => {
      // Clears the last outcome first: it would otherwise stand there during the new request, and
      // stay if that one failed.
      setResult('');
      setResult(
        resultOf(await OffersDeskApi.adminOfferTest(offer.id, which, ascii(mobile).trim())),
      );
    });
  return (
    <WorkDialog
      title="নিজের নম্বরে একটা রিমাইন্ডার"
      width={460}
      work={work}
      onSubmit={send}
      onCancel={close}
      cancel="বন্ধ"
      action={
        <Button submit fit busy={false} disabled={work.busy}>
          {work.busy ? 'পাঠানো হচ্ছে…' : 'পাঠান'}
        </Button>
      }
    >
      <TextField
        label="মোবাইল নম্বর"
        hint="01XXXXXXXXX"
        inputMode="tel"
        value={mobile}
        onChange={setMobile}
      />
      <Chips label="কোন রিমাইন্ডার" choices={REMINDERS} value={which} onChange={setWhich} />
      {result && (
        <div role="status">
          <Text selectable>{result}</Text>
        </div>
      )}
    </WorkDialog>
  );
}

const CHANNELS = new Map<unknown, string>([
  ['wa', 'WhatsApp-এ'],
  ['sms', 'SMS-এ'],
]);

function resultOf({ ok, channel, message, real_link, text }: JsonMap): string {
  // Set only if the reply is ok and its channel is in CHANNELS; in any other case the text says
  // that nothing went out. The reminder's own text follows in both cases, after an empty line.
  const by = asFlag(ok) ? CHANNELS.get(channel) : undefined;
  const sent = `${by} গেছে।${asFlag(real_link) ? '' : NOT_LISTED}`;
  const why = message == null ? ' (বার্তা পাঠানোর ব্যবস্থা বন্ধ?)' : ` — ${asText(message)}`;
  return `${by ? sent : `যায়নি${why}`}\n\n${asText(text)}`;
}

/**
 * Stands below its use, which works because `resultOf` reads it only when called, after the module
 * has loaded.
 */
const NOT_LISTED =
  ' (নম্বরটা তালিকায় নেই, তাই লিংকটা অফারের পাতার — তালিকার আসল লিংক দেখতে আগে পাতায় নিজের নাম লেখান।)';
