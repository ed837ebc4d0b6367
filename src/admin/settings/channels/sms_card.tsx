/*
 * Shows the state of the SMS gateway on one card, stores its key, sender and rate, and sends test
 * messages. The useSettingsForm hook loads the record through SMS.read and keeps the draft; the
 * tag, the notes and the labels follow the record, while the fields edit the draft. Two submit
 * buttons share one save, so the pressed one first writes its driver into the wanted ref and save
 * then reads it. Switching off and testing are offered while the record says that the gateway is
 * configured.
 */
import { Check, Megaphone, MessageSquareMore, ReceiptText } from 'lucide-react';
import { useRef } from 'react';
import { SettingsDeskApi } from '../../../api/desks/settings_calls';
import { Form } from '../../../kit/fields/form';
import { NumberField } from '../../../kit/fields/number_field';
import { TextField } from '../../../kit/fields/text_field';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Row } from '../../../kit/look/layout';
import { usePage } from '../../../kit/page/page_context';
import { sentMoney } from '../../../util/money';
import { asFlag, asText, type JsonMap } from '../../../util/parse';
import { readDecimal } from '../../../util/typed_number';
import { BulkSmsScreen, SmsLogsScreen } from '../../pages';
import { PROVIDER } from '../../shared/sms_provider';
import { Tag } from '../../shared/tag';
import { useSettingsForm } from '../use_settings_form';
import { About, ChannelCard } from './channel_card';
import { MOBILE, resultOf } from './mobile_test_line';
import { TestLine } from './test_line';

/** The backend's names for the provider, and for a test mode that only writes messages into a log. */
const GATEWAY = 'gateway';
const LOG = 'log';

/**
 * Built once outside the component, so the hook gets the same object at each render. The secret
 * entry has to name a field of the draft, here apiKey.
 */
const SMS = {
  read: SettingsDeskApi.adminSms,
  // The key isn't taken from the record, which offers a hint of it instead; sender and rate start
  // from what is stored.
  draftOf: (record: JsonMap) => ({
    apiKey: '',
    senderId: asText(record.sender_id),
    rate: asText(record.rate),
  }),
  secret: 'apiKey',
} as const;

/** The SMS provider, by which codes reach people without WhatsApp. */
export function SmsCard() {
  const page = usePage();
  const sms = useSettingsForm(SMS);
  // The record can be undefined, and the empty object lets the reads below go on without a check
  // of their own. The hook's save is renamed because this component wraps it in a save of its own.
  const { save: send, draft, set, record = {}, isSaving } = sms;
  /** The driver that the pressed button switches to. */
  const wanted = useRef(GATEWAY);
  const isOn = asFlag(record.configured);
  const hint = asText(record.key_hint);

  const save = async () => {
    // Read before anything is awaited, so a press on the other button during the request can't
    // change the driver that this request carries.
    const driver = wanted.current;
    // The callback gets the draft and resolves with the backend's reply, from which configured is
    // taken. If send rejects, the lines below don't run and no success is announced.
    const { configured } = await send(({ apiKey, senderId, rate }) =>
      SettingsDeskApi.adminSmsSetup({
        driver,
        apiKey: apiKey.trim(),
        senderId: senderId.trim(),
        rate: readDecimal(rate, null),
      }),
    );
    // The administrator may have left the page while the request ran.
    if (!page.shown) return;
    // Goes by the reply, not by the driver that was asked for, so the message tells the state that
    // the backend reports.
    showSnack(
      asFlag(configured) ? 'গেটওয়ে চালু — এখন OTP সত্যিই SMS-এ যাবে' : 'সংরক্ষিত হয়েছে (গেটওয়ে বন্ধ)',
    );
  };

  return (
    <ChannelCard
      of={sms}
      icon={MessageSquareMore}
      color="green"
      title="SMS গেটওয়ে"
      tags={() => (
        <Tag color={isOn ? 'green' : 'error'}>
          {isOn ? (asText(record.balance) ? sentMoney(record.balance) : 'চালু') : 'বন্ধ'}
        </Tag>
      )}
      about={() => (
        <>
          {isOn ? (
            <About>
              {`এখন এটা ফলব্যাক — বার্তা আগে WhatsApp-এ যায়, নম্বরে WhatsApp না থাকলে বা CRM বন্ধ থাকলে ${PROVIDER} দিয়ে ছাত্রের নম্বরে যায়।`}
            </About>
          ) : (
            <About isBad>এখনো বন্ধ — যাঁদের WhatsApp নেই তাঁদের কাছে কোনো OTP পৌঁছাচ্ছে না।</About>
          )}
          {asText(record.balance_error) && (
            <About isBad>{`⚠️ ${asText(record.balance_error)}`}</About>
          )}
        </>
      )}
    >
      <Form onSubmit={save}>
        <TextField
          small
          obscured
          label={isOn ? 'নতুন API key বসাতে চাইলে' : `API key (${PROVIDER})`}
          helper={
            hint
              ? `এখন বসানো আছে: ${hint} — খালি রাখলে আগেরটাই থাকবে।`
              : `${PROVIDER} প্যানেল → API → key কপি করে এখানে বসান।`
          }
          value={draft.apiKey}
          onChange={set('apiKey')}
        />
        <TextField
          small
          label="Sender ID (ঐচ্ছিক)"
          helper="অনুমোদিত masking নাম থাকলে দিন, নইলে খালি রাখুন — তখন গেটওয়ের সাধারণ নম্বর থেকে যাবে।"
          value={draft.senderId}
          onChange={set('senderId')}
        />
        <NumberField
          small
          decimal
          label="প্রতি SMS-এর দাম (৳)"
          helper={`${PROVIDER} প্যানেলে আপনার রেট যা, সেটাই দিন। খরচের হিসাব এই সংখ্যাটা দিয়েই হয় — না দিলে ৳০.৩৫ ধরা হয়।`}
          value={draft.rate}
          onChange={set('rate')}
        />
        <Button icon={<Megaphone size={18} />} onPress={() => void page.push(<BulkSmsScreen />)}>
          মার্কেটিং SMS পাঠান (বাল্ক)
        </Button>
        <Button
          kind="outlined"
          icon={<ReceiptText size={18} />}
          onPress={() => void page.push(<SmsLogsScreen />)}
        >
          SMS তালিকা ও খরচ দেখুন
        </Button>
        <Row gap={10}>
          <Button
            submit
            busy={false}
            fill="green"
            icon={<Check size={18} />}
            onPress={() => {
              // Needed although the ref starts as GATEWAY: after a press on the other button it
              // holds LOG, and keeps it until written again.
              wanted.current = GATEWAY;
            }}
          >
            {isSaving ? 'সংরক্ষণ…' : 'চালু করুন'}
          </Button>
          {isOn && (
            <Button
              submit
              busy={false}
              kind="outlined"
              color="muted"
              onPress={() => {
                // Has to be written before the form calls save. A ref changes at once, whereas
                // state set here would reach save only after another render.
                wanted.current = LOG;
              }}
            >
              বন্ধ
            </Button>
          )}
        </Row>
      </Form>
      {isOn && (
        <TestLine
          {...MOBILE}
          title="টেস্ট পাঠান"
          mark="❌"
          note="⚠️ সত্যিকারের SMS — প্রতিটা টেস্টে টাকা কাটবে।"
          actions={[
            {
              label: 'পাঠান',
              // A rejected call needs no catch here, since TestLine turns it into a bad result
              // with the error's message.
              run: async (mobile) => resultOf(await SettingsDeskApi.adminSmsTest(mobile)),
            },
          ]}
        />
      )}
    </ChannelCard>
  );
}
