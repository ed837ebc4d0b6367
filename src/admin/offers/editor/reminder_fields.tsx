/*
 * Two pieces of an offer's form are rendered here: the choice of which reminders go out, and a
 * fold in which their texts can be rewritten. Neither piece keeps state. The values come from the
 * draft, and a change goes back through `set`, which is called with a field's key and returns the
 * handler for that field. The texts also read the offer itself, for the usual wordings and the
 * preview, so these two follow the offer passed in and not what is being typed.
 */
import { Chips } from '../../../kit/fields/chips';
import { Switch } from '../../../kit/fields/switch';
import { TextField } from '../../../kit/fields/text_field';
import { Fold } from '../../../kit/look/fold';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { asInt, asMap, asText, type JsonMap } from '../../../util/parse';
import type { OfferDraft } from './offer_draft';

/**
 * The value stays a plain number for the draft, and only the label is written with `bn`: 3 is
 * offered as "৩ ঘণ্টা আগে".
 */
const HOURS = [1, 2, 3, 4, 6].map((value) => ({ value, label: `${bn(value)} ঘণ্টা আগে` }));

/** The texts that are sent where no other was written. */
const USUAL = {
  1: '{নাম}, {দিন} {সময়} Kelvano-এর ফ্রি পরীক্ষা "{পরীক্ষা}"। এই লিংকে ঢুকবেন: {লিংক}',
  2: '{নাম}, {দিন} {সময়} পরীক্ষা শুরু — "{পরীক্ষা}"। সরাসরি ঢুকুন: {লিংক}',
};

interface Props {
  offer: JsonMap;
  draft: OfferDraft;
  /**
   * K ties the key to its value's type: `set('hoursBefore')` gives a handler that takes just what
   * the draft holds under `hoursBefore`, so a control of another type does not compile.
   */
  set: <K extends keyof OfferDraft>(key: K) => (value: OfferDraft[K]) => void;
}

/** Which reminders go out, and when. */
export const ReminderTimes = ({ draft, set }: Omit<Props, 'offer'>) => (
  <Column gap={10}>
    <Text heading={2}>রিমাইন্ডার</Text>
    <Switch
      label="আগের দিন রাত ৮টায়"
      on={draft.remindsDayBefore}
      onChange={set('remindsDayBefore')}
    />
    <Switch
      label="পরীক্ষার দিন, শুরুর আগে"
      on={draft.remindsSameDay}
      onChange={set('remindsSameDay')}
    />
    {draft.remindsSameDay && (
      <Chips
        label="শুরুর কত আগে"
        choices={HOURS}
        value={draft.hoursBefore}
        onChange={set('hoursBefore')}
      />
    )}
  </Column>
);

/** The texts of the reminders, for whoever wants other words than the usual ones. */
export function ReminderTexts({ offer, draft, set }: Props) {
  // Keyed by the reminder's number, 1 or 2. An empty entry falls through `||` to the same number
  // in USUAL, each on its own: with a text under 1 only, the second field still hints USUAL[2].
  const usual = asMap(offer.default_text);
  return (
    <Fold title="বার্তার লেখা বদলাতে চাইলে (ঐচ্ছিক)">
      <Column gap={12}>
        <Text note>
          {
            'খালি রাখলে নিচের ধূসর লেখাটাই যায়। বসানো যায়: {নাম} {দিন} {সময়} {পরীক্ষা} {লিংক} — {লিংক} রাখতেই হবে।'
          }
        </Text>
        <ReminderText
          label="আগের দিনের বার্তা"
          usual={asText(usual[1]) || USUAL[1]}
          value={draft.dayBeforeText}
          onChange={set('dayBeforeText')}
        />
        <ReminderText
          label="পরীক্ষার দিনের বার্তা"
          usual={asText(usual[2]) || USUAL[2]}
          value={draft.sameDayText}
          onChange={set('sameDayText')}
        />
        {offer.r1_preview != null && (
          <Column gap={4}>
            <Text note>যেমন দেখাবে (সংরক্ষণের পরে নতুন লেখায়):</Text>
            <Text selectable>{asText(offer.r1_preview)}</Text>
            <Text
              note
            >{`SMS-এ গেলে ${bn(asInt(offer.r1_parts) ?? 1)} ভাগ (WhatsApp-এ ফ্রি/সস্তা)`}</Text>
          </Column>
        )}
      </Column>
    </Fold>
  );
}

/**
 * The field of a reminder's text. Its label stands above it, as the usual text is shown inside while it is
 * empty.
 */
const ReminderText = (props: {
  label: string;
  /**
   * Goes into the field as its hint and not as its value, so a draft text that is left empty stays
   * empty.
   */
  usual: string;
  value: string;
  onChange: (text: string) => void;
}) => (
  <Column gap={6}>
    <Text weight={600}>{props.label}</Text>
    <TextField
      aria-label={props.label}
      hint={props.usual}
      lines={[2, 5]}
      limit={500}
      value={props.value}
      onChange={props.onChange}
    />
  </Column>
);
