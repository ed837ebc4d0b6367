/*
 * Sets up the WhatsApp relay, shows whether it answers, and lets the administrator check numbers,
 * send tests and open the customers' replies. WhatsAppCard owns the form; the smaller components
 * get the record from it and draw their part, and Types also edits the draft's list of message
 * kinds. Three kinds of press lead to the same save: store as it is, switch on, switch off. The
 * button writes its wish into the wanted ref before the form submits, and save reads it from
 * there. Coming back from the replies restores the form's record.
 */
import { Check, MessageCircle, MessagesSquare, Save } from 'lucide-react';
import { useRef } from 'react';
import { SettingsDeskApi } from '../../../api/desks/settings_calls';
import { MultiChips } from '../../../kit/fields/chips';
import { Form } from '../../../kit/fields/form';
import { NumberField } from '../../../kit/fields/number_field';
import { TextField } from '../../../kit/fields/text_field';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { readDecimal } from '../../../util/typed_number';
import { WhatsAppInboxScreen } from '../../pages';
import { Tag } from '../../shared/tag';
import { useSettingsForm } from '../use_settings_form';
import { About, ChannelCard } from './channel_card';
import { MOBILE, resultOf } from './mobile_test_line';
import { TestLine } from './test_line';

const WHATSAPP = {
  read: SettingsDeskApi.adminWhatsapp,
  // The address, the rate and the chosen kinds start from the record. The key doesn't: the record
  // offers a hint of it, and the field is declared as the secret below.
  draftOf: (record: JsonMap) => ({
    baseUrl: asText(record.base_url),
    apiKey: '',
    rate: asText(record.rate),
    types: asList(record.types).map(asText),
  }),
  secret: 'apiKey',
} as const;

/** The relay through which messages go out before anybody pays for a text message. */
export function WhatsAppCard() {
  const page = usePage();
  const whatsapp = useSettingsForm(WHATSAPP);
  // The whole form is kept besides its save, because its restore is needed after a failed request
  // and after a visit to the inbox.
  const { form, save: send, draft, set, record = {}, isSaving } = whatsapp;
  /** Whether the pressed button switches the relay on or off; undefined leaves it as it is. */
  const wanted = useRef<boolean>(undefined);
  const isOn = asFlag(record.enabled);
  const hint = asText(record.key_hint);

  const save = async () => {
    // Taken once at the start, so a later press can't change what this request asks for.
    const enabled = wanted.current;
    // Text fields are trimmed here and not while typing, so the draft keeps what was typed. The
    // reply of the setup call becomes the value of send, and the message below is chosen from it.
    const stored = await send(async ({ baseUrl, apiKey, rate, types }) => {
      const sent = { baseUrl: baseUrl.trim(), apiKey: apiKey.trim(), types };
      try {
        // The rate is read inside the try as well, so an error from reading it would take the same
        // path as a refused request.
        return await SettingsDeskApi.adminWhatsappSetup({
          ...sent,
          enabled,
          rate: readDecimal(rate, null),
        });
      } catch (failure) {
        // Started but not awaited, so the failure reaches send without waiting for the restore to
        // finish.
        void form.restore();
        // Thrown again because send and save still have to see the rejection. Without it, save
        // would go on as after a success and announce a result.
        throw failure;
      }
    });
    // Nothing is announced once the page is gone; the settings have been sent all the same.
    if (!page.shown) return;
    // Tells what the reply says about the relay, whichever button was pressed. A plain save of a
    // relay that is on therefore also reports it as on.
    showSnack(
      asFlag(stored.enabled)
        ? 'WhatsApp চালু — বার্তা এখন আগে WhatsApp-এ, না গেলে SMS-এ'
        : 'সংরক্ষিত হয়েছে (WhatsApp বন্ধ)',
    );
  };
  // Makes the press handler for a button. Calling it without an argument matters too: want()
  // writes undefined, which clears a true or false left by an earlier press, so a plain save
  // doesn't repeat that switch.
  const want = (on?: boolean) => () => {
    wanted.current = on;
  };

  return (
    <ChannelCard
      of={whatsapp}
      icon={MessageCircle}
      color="green"
      title="WhatsApp CRM"
      tags={() => (
        <>
          <Tag color={isOn ? 'green' : 'grey'}>{isOn ? 'চালু' : 'বন্ধ'}</Tag>
          <Connection record={record} />
        </>
      )}
      about={() => <Standing record={record} />}
    >
      <Form onSubmit={save}>
        <TextField
          small
          label="CRM-এর ঠিকানা"
          helper="শেষে /api/v1 লিখবেন না — সেটা কোড নিজে জুড়ে নেয়।"
          hint="https://crm.example.com"
          inputMode="url"
          value={draft.baseUrl}
          onChange={set('baseUrl')}
        />
        <TextField
          small
          obscured
          label={hint ? 'নতুন key বসাতে চাইলে' : 'API key (live_…)'}
          helper={
            hint
              ? `এখন বসানো আছে: ${hint} — খালি রাখলে আগেরটাই থাকবে।`
              : 'CRM → Connections & API → New connection। key একবারই দেখায়, তাই তখনই কপি করুন।'
          }
          value={draft.apiKey}
          onChange={set('apiKey')}
        />
        <NumberField
          small
          decimal
          label="প্রতি বার্তার দাম (৳)"
          helper="নিজের নম্বর, নিজের সার্ভার — তাই ০ রাখাই স্বাভাবিক। ক্রেডিট কিনে থাকলে সেই দামটা দিন, খরচের হিসাব তখন মিলবে।"
          value={draft.rate}
          onChange={set('rate')}
        />
        <Types record={record} value={draft.types} onChange={set('types')} disabled={isSaving} />
        <Row gap={10}>
          <Button submit busy={false} kind="outlined" icon={<Save size={18} />} onPress={want()}>
            {isSaving ? 'সংরক্ষণ…' : 'সংরক্ষণ'}
          </Button>
          {isOn ? (
            <Button
              key="off"
              submit
              busy={false}
              kind="outlined"
              color="muted"
              onPress={want(false)}
            >
              বন্ধ করুন
            </Button>
          ) : (
            <Button
              key="on"
              submit
              busy={false}
              fill="green"
              icon={<Check size={18} />}
              onPress={want(true)}
            >
              {isSaving ? 'দেখছি…' : 'চালু করুন'}
            </Button>
          )}
        </Row>
      </Form>
      <RepliesButton onReturn={form.restore} />
      <TestLine
        {...MOBILE}
        title="টেস্ট / নম্বর যাচাই"
        mark="⚠️"
        actions={[
          { label: 'আছে?', run: check },
          {
            label: 'পাঠান',
            // Sends a real test, unlike check, which just asks about the number. TestLine calls
            // either one with a number that has passed the MOBILE pattern.
            run: async (mobile) => resultOf(await SettingsDeskApi.adminWhatsappTest(mobile)),
          },
        ]}
      />
    </ChannelCard>
  );
}

/** The way to what customers write back, with how many of them wait. */
function RepliesButton({ onReturn }: { onReturn: () => Promise<unknown> }) {
  const page = usePage();
  // Counts as 0 until the number has loaded, so the button is green and bears no count at first.
  const waiting = useLoad(SettingsDeskApi.adminWhatsappRepliesBadge, []).value ?? 0;
  // The push is awaited before onReturn runs, so the record is restored after the visit and not
  // while the inbox is opening.
  const open = async () => {
    await page.push(<WhatsAppInboxScreen />);
    await onReturn();
  };
  return (
    <Button
      kind="outlined"
      color={waiting > 0 ? 'amber' : 'green'}
      icon={<MessagesSquare size={18} />}
      onPress={open}
    >
      {waiting > 0 ? `গ্রাহকের উত্তর — ${bn(waiting)} জনের জবাব বাকি` : 'গ্রাহকের উত্তর'}
    </Button>
  );
}

/**
 * Asks whether a number is on WhatsApp, with three outcomes. True and false show the backend's
 * label alone; null or a missing answer means that it couldn't be told, and a note is added that
 * this isn't a "no" and that WhatsApp will still be tried.
 */
async function check(mobile: string) {
  const { on_whatsapp: isThere, label } = await SettingsDeskApi.adminWhatsappCheck(mobile);
  const unsure = ' — এটা "নেই" নয়, তাই বার্তা তবু WhatsApp-এ পাঠানোর চেষ্টা হবে।';
  // The loose comparison is meant to catch both null and undefined. With a strict one against
  // null, a reply without the field would lose the note.
  return { isOk: asFlag(isThere), text: asText(label) + (isThere == null ? unsure : '') };
}

/**
 * Looks at the connection first, so a balance in the record of a relay that doesn't answer isn't
 * shown. A connected relay shows its balance, or just that it answers when there is none.
 */
function Connection({ record }: { record: JsonMap }) {
  if (!asFlag(record.connected)) return <Tag color="error">সাড়া নেই</Tag>;
  const balance = asText(record.balance);
  return <Tag color="green">{balance ? `ক্রেডিট ${balance}` : 'সাড়া দিচ্ছে'}</Tag>;
}

/** Where messages go now, and through which numbers. */
function Standing({ record }: { record: JsonMap }) {
  const error = asText(record.error);
  // Each session becomes one text: { name: 'desk', status: 'ready' } gives "desk (ready)". The
  // name is used when the phone is null or missing, not when it is an empty text.
  const sessions = asList(record.sessions)
    .map(asMap)
    .map(({ phone, name, status }) => `${asText(phone ?? name)} (${asText(status)})`);
  return (
    <Column gap={6}>
      <About>
        {asFlag(record.enabled)
          ? 'বার্তা আগে WhatsApp-এ যাচ্ছে; না গেলে নিজে থেকেই SMS-এ পড়ে যাচ্ছে। বাংলায় লেখা যায় — WhatsApp-এ ৪০৯৬ অক্ষর পর্যন্ত এক বার্তা, অথচ SMS-এ বাংলা মানে ৭০ অক্ষরেই এক সেগমেন্ট।'
          : 'বন্ধ — সব বার্তা আগের মতো SMS-এ যাচ্ছে। CRM-এর Connections & API থেকে একটা connection বানিয়ে তার key এখানে বসান।'}
      </About>
      {error && <About isBad>{`⚠️ ${error}`}</About>}
      {asFlag(record.connected) && sessions.length > 0 && (
        <Text size={13.5} color="green">{`যুক্ত নম্বর: ${sessions.join(', ')}`}</Text>
      )}
    </Column>
  );
}

/** The kinds of messages, as the backend names them. */
function Types(props: {
  record: JsonMap;
  value: string[];
  onChange: (types: string[]) => void;
  disabled: boolean;
}) {
  // The rest object holds value, onChange and disabled, which go on to the chips together; the
  // record stays behind.
  const { record, ...chosen } = props;
  // The codes of the kinds that carry login codes. Their labels are drawn in red below, as the
  // note above the chips explains.
  const codes = asList(record.otp_types);
  // The map goes from code to label, and the code is what the draft stores. With { otp: 'Login' }
  // and otp among the codes, the result is one choice with the value otp and a red label.
  const choices = Object.entries(asMap(record.all_types)).map(([value, label]) => ({
    value,
    label: codes.includes(value) ? (
      <Text inline color="error">
        {asText(label)}
      </Text>
    ) : (
      asText(label)
    ),
  }));
  // With no kinds to choose from, the heading and the note would stand over an empty row, so the
  // whole section is left out.
  if (choices.length === 0) return null;
  const title = 'কোন বার্তাগুলো WhatsApp-এ যাবে';
  return (
    <Column gap={8}>
      <Text heading={3}>{title}</Text>
      <Text note>
        {`ডিফল্টে সবগুলোই টিক দেওয়া — বার্তা আগে WhatsApp-এ যায়, নম্বরে WhatsApp না থাকলে (বা CRM না পারলে) নিজে থেকেই SMS-এ যায়। টিক তুলে দিলে ঐ ধরনটা সরাসরি SMS-এ যাবে, অর্থাৎ টাকা লাগবে। OTP-র ঘরগুলো লাল — ওগুলোই লগইনের পথ, বদলানোর আগে উপরের "টেস্ট পাঠান" দিয়ে একবার দেখে নিন।`}
      </Text>
      <MultiChips label={title} choices={choices} values={chosen.value} {...chosen} />
    </Column>
  );
}
