/*
 * Sets up the SMTP account for outgoing mail and sends a test through it. `MAIL` tells
 * `useSettingsForm` how to read the stored record and how to turn it into a draft of texts; the
 * fields edit that draft, and `save` trims and converts it for the backend. The stored password is
 * not copied into the draft: `password_set` only tells whether there is one, which changes the
 * words around its field. The test line appears once the record says that mail is configured.
 */
import { AtSign, Save, WandSparkles } from 'lucide-react';
import { SettingsDeskApi } from '../../../api/desks/settings_calls';
import { Form } from '../../../kit/fields/form';
import { NumberField } from '../../../kit/fields/number_field';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Box, Row } from '../../../kit/look/layout';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asText, type JsonMap } from '../../../util/parse';
import { readWhole } from '../../../util/typed_number';
import { Tag } from '../../shared/tag';
import { useSettingsForm } from '../use_settings_form';
import { About, ChannelCard } from './channel_card';
import { resultOf } from './mobile_test_line';
import { TestLine } from './test_line';

/**
 * Stands in for a record without a port, and on saving where `readWhole` gives no number. The
 * preset holds it as text, since the draft keeps the port as it is typed.
 */
const USUAL_PORT = 587;

/** The settings of the usual mail provider, which a button fills in. */
const PRESET = { host: 'smtp.example.com', port: String(USUAL_PORT), scheme: 'smtp' };

/**
 * The port in a label is only part of its words; the one that is sent comes from the port field.
 */
const SCHEMES = [
  { value: 'smtp', label: 'STARTTLS (587)' },
  { value: 'smtps', label: 'SSL/TLS (465)' },
];

/**
 * `secret` names the draft field that holds the password. With `as const` its type stays the
 * literal 'password' and doesn't widen to any string.
 */
const MAIL = {
  read: SettingsDeskApi.adminMail,
  // Fills the form from the stored record; one without port and scheme gives '587' and 'smtp'. The
  // password starts out empty even where one is set, and the helper text below its field tells the
  // person that leaving it so keeps the old one.
  draftOf: (record: JsonMap) => ({
    host: asText(record.host),
    port: asText(record.port ?? USUAL_PORT),
    username: asText(record.username),
    password: '',
    // The field stays empty while the sender is the user name, so that it follows when that is changed.
    fromAddress: record.from_address === record.username ? '' : asText(record.from_address),
    scheme: asText(record.scheme ?? 'smtp'),
  }),
  secret: 'password',
} as const;

/** The account that the service's mail goes out from. */
export function MailCard() {
  const page = usePage();
  const mail = useSettingsForm(MAIL);
  // Until there is a record, an empty map takes its place, so that the two flags below can be read
  // on the first render too.
  const { form, save: send, draft, set, record = {}, isSaving } = mail;
  const isOn = asFlag(record.configured);
  const hasPassword = asFlag(record.password_set);
  const save = async () => {
    // `rest` carries the password and the scheme just as they are in the draft. An empty sender is
    // replaced by the user name, the reverse of what `draftOf` does: the user name ' mailer ' with
    // no sender sends 'mailer' for both. If one of the two rules changes, the other has to follow.
    const { configured } = await send(({ host, port, username, fromAddress, ...rest }) =>
      SettingsDeskApi.adminMailSetup({
        ...rest,
        host: host.trim(),
        port: readWhole(port, USUAL_PORT) ?? USUAL_PORT,
        username: username.trim(),
        fromAddress: fromAddress.trim() || username.trim(),
      }),
    );
    // Looked up only after the request has ended, as the person may have left the page meanwhile;
    // then no message is shown.
    if (!page.shown) return;
    // A save may go through and still leave the channel unconfigured, so the reply's own
    // `configured` picks the message, and not the `isOn` of the render in which the save began.
    showSnack(
      asFlag(configured)
        ? 'SMTP বসানো হয়েছে — নিচে টেস্ট করে দেখুন'
        : 'সংরক্ষিত (host/username/password তিনটেই লাগবে)',
    );
  };
  return (
    <ChannelCard
      of={mail}
      icon={AtSign}
      color="purple"
      title="ইমেইল (SMTP)"
      tags={() => <Tag color={isOn ? 'purple' : 'grey'}>{isOn ? 'চালু' : 'বন্ধ'}</Tag>}
      about={() => (
        <About>
          জিমেইল হলে: 2-step verification চালু করে একটা app password বানান (সাধারণ পাসওয়ার্ড কাজ করবে না), সেটাই
          নিচে বসান। পুরনো ইমেইল-অ্যাকাউন্টগুলোর পাসওয়ার্ড রিসেট এই পথে যায়।
        </About>
      )}
    >
      <Form onSubmit={save}>
        <Row>
          <Button
            kind="outlined"
            small
            fit
            color="purple"
            icon={<WandSparkles size={16} />}
            onPress={() => form.type(PRESET)}
          >
            জিমেইলের মান বসাও
          </Button>
        </Row>
        <Row gap={10} align="start">
          <Box grow>
            <TextField
              small
              label="SMTP host"
              hint={PRESET.host}
              inputMode="url"
              value={draft.host}
              onChange={set('host')}
            />
          </Box>
          <Box width={96}>
            <NumberField small label="পোর্ট" value={draft.port} onChange={set('port')} />
          </Box>
        </Row>
        <TextField
          small
          label="ইউজারনেম (পুরো ইমেইল ঠিকানা)"
          hint="kelvano@example.com"
          inputMode="email"
          value={draft.username}
          onChange={set('username')}
        />
        <TextField
          small
          obscured
          label={hasPassword ? 'নতুন app password বসাতে চাইলে' : 'App password'}
          helper={
            hasPassword
              ? 'বসানো আছে — খালি রাখলে আগেরটাই থাকবে।'
              : '১৬ অক্ষর; ফাঁকা থাকলেও চলবে, সার্ভার নিজেই ছেঁটে নেবে।'
          }
          value={draft.password}
          onChange={set('password')}
        />
        <TextField
          small
          label="From ঠিকানা (ঐচ্ছিক)"
          helper="খালি রাখলে ইউজারনেমটাই ব্যবহার হবে।"
          inputMode="email"
          value={draft.fromAddress}
          onChange={set('fromAddress')}
        />
        <Select
          small
          label="এনক্রিপশন"
          choices={SCHEMES}
          value={draft.scheme}
          onChange={set('scheme')}
        />
        <Button submit busy={false} fill="purple" icon={<Save size={18} />}>
          {isSaving ? 'সংরক্ষণ…' : 'সংরক্ষণ করুন'}
        </Button>
      </Form>
      {isOn && (
        <TestLine
          title="টেস্ট মেইল পাঠান"
          hint="name@example.com"
          inputMode="email"
          pattern={/@/}
          refusal="সঠিক ইমেইল ঠিকানা দিন।"
          mark="❌"
          actions={[
            {
              label: 'পাঠান',
              // Only the address is passed on, so edits in the form that are not saved yet play no
              // part in the test.
              run: async (email) => resultOf(await SettingsDeskApi.adminMailTest(email)),
            },
          ]}
        />
      )}
    </ChannelCard>
  );
}
