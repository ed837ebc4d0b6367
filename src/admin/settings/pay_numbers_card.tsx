/*
 * Edits the numbers that people pay to, the instructions beside them and the switch for messages
 * to group members. PAYMENT tells how to read the settings and turn them into a draft, and the
 * form made from it comes in from the parent, so PaymentCard loads nothing itself. On submit the
 * draft is converted back to the backend's field names, sent, and handed to send as the result.
 */
import { Save } from 'lucide-react';
import { SettingsDeskApi } from '../../api/desks/settings_calls';
import { Form } from '../../kit/fields/form';
import { Switch } from '../../kit/fields/switch';
import { TextField } from '../../kit/fields/text_field';
import { showSnack } from '../../kit/layers/messenger';
import { Button } from '../../kit/look/button';
import { Box, Card, Column, Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { ascii } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';
import { RecordFailure } from '../shared/record_failure';
import type { useSettingsForm } from './use_settings_form';

/** The numbers that people pay to, and what they read about it. */
export const PAYMENT = {
  read: SettingsDeskApi.adminSettings,
  // The reverse of the settings object in save, so the two have to change together. The switch is
  // stored as text: '1' becomes true, and '0' or a missing value becomes false.
  draftOf: (record: JsonMap) => ({
    bkash: asText(record.payment_bkash_number),
    nagad: asText(record.payment_nagad_number),
    instructions: asText(record.payment_instructions),
    tellsSeats: asText(record.seat_sms_enabled) === '1',
  }),
};

/**
 * Derived from draftOf, so a field added there shows up in the type of draft and set without a
 * second declaration.
 */
type Payment = ReturnType<typeof useSettingsForm<ReturnType<typeof PAYMENT.draftOf>>>;

/**
 * Takes the form as a prop instead of calling the hook, which leaves its state with the parent.
 */
export function PaymentCard({ of }: { of: Payment }) {
  const page = usePage();
  const { save: send, draft, set, isSaving } = of;
  const save = async () => {
    await send(async ({ bkash, nagad, instructions, tellsSeats }) => {
      const settings = {
        // People copy them into payment apps, which take no Bengali digits.
        payment_bkash_number: ascii(bkash.trim()),
        payment_nagad_number: ascii(nagad.trim()),
        payment_instructions: instructions.trim(),
        seat_sms_enabled: tellsSeats ? '1' : '0',
      };
      // The reply isn't used. What was sent is returned instead, under the keys that draftOf
      // reads, so send gets the trimmed and converted values.
      await SettingsDeskApi.adminSaveSettings(settings);
      return settings;
    });
    // Reached after a successful save alone, because a rejection from send leaves the function
    // earlier.
    if (page.shown) showSnack('পেমেন্ট সেটিংস সংরক্ষিত হয়েছে');
  };
  return (
    <Card>
      <Form onSubmit={save}>
        <Column gap={4}>
          <Text heading={2}>পেমেন্ট নম্বর</Text>
          <Text note>শিক্ষার্থী এই নম্বরেই Send Money করবে — কেনার পাতায় এটাই দেখানো হয়।</Text>
        </Column>
        <RecordFailure of={of} />
        <Row gap={10} align="start" wrap>
          <Box grow minWidth={200}>
            <TextField
              small
              label="বিকাশ নম্বর"
              inputMode="tel"
              value={draft.bkash}
              onChange={set('bkash')}
            />
          </Box>
          <Box grow minWidth={200}>
            <TextField
              small
              label="নগদ নম্বর (ঐচ্ছিক)"
              inputMode="tel"
              value={draft.nagad}
              onChange={set('nagad')}
            />
          </Box>
        </Row>
        <TextField
          small
          label="নির্দেশনা (ধাপে ধাপে)"
          lines={[3, 8]}
          value={draft.instructions}
          onChange={set('instructions')}
          enterKeyHint="enter"
        />
        <Divider />
        <Switch
          label="গ্রুপের সদস্যকে SMS পাঠান"
          note="গ্রুপ প্যাকেজের আসন চালু হলে যাঁর নম্বরে দেওয়া হয়েছে তাঁকে একটি SMS যাবে। ⚠️ প্রতিটি SMS-এ খরচ আছে।"
          on={draft.tellsSeats}
          disabled={isSaving}
          onChange={set('tellsSeats')}
        />
        <Button submit busy={false} icon={<Save size={18} />}>
          {isSaving ? 'সংরক্ষণ…' : 'সংরক্ষণ করুন'}
        </Button>
      </Form>
    </Card>
  );
}
