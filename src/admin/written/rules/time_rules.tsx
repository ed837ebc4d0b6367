/*
 * Shows and changes the time rules of a written exam: the personal clock, the minutes for sending
 * photos, a fixed deadline if there is one, and the most pages in a script. The components hold no
 * state; they show the rules from the props. Each change leaves through saves.set with the
 * record's key, the new value and the message to tell, so a new control here needs those three.
 */
import { Chips } from '../../../kit/fields/chips';
import { Switch } from '../../../kit/fields/switch';
import { Button } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { bn } from '../../../util/digits';
import { AlertBox } from './alert_box';
import type { RuleSaves } from './rule_saves';
import { type Rules, withStored } from './rules';
import { Section } from './section';

/**
 * In minutes. The chips are built by withStored from this list and the stored number together, so
 * this list alone doesn't decide what is shown.
 */
const GRACES = [5, 10, 15, 20, 30, 45, 60];
const PAGES = [20, 40, 60, 100, 150, 200];

interface Props {
  rules: Rules;
  saves: RuleSaves;
}

/** How long students write, and how long they send photos afterwards. */
export function TimeRules({ rules, saves }: Props) {
  // The switch's label, its message and the note share this text, so they name the same length.
  // The switch depends on ownClock and the note on hasOwnClock: if ownClock is null there is no
  // switch, but the note still tells which clock counts.
  const minutes = bn(rules.durationMins);
  return (
    <>
      <Section title="পরীক্ষার সময়">
        {rules.ownClock !== null && (
          <Switch
            label={`প্রত্যেকের নিজের ঘড়ি (${minutes} মিনিট)`}
            on={rules.ownClock}
            onChange={(on) =>
              saves.set(
                'written_personal_clock',
                on,
                on
                  ? `চালু — প্রত্যেকে "শুরু করুন" চাপার মুহূর্ত থেকে ${minutes} মিনিট পাবে।`
                  : 'বন্ধ — পরীক্ষার শেষ সময় পর্যন্ত যে কেউ লিখতে পারবে।',
              )
            }
            data-key="rules-personal-clock"
          />
        )}
        <Text note>
          {rules.hasOwnClock
            ? `প্রত্যেক শিক্ষার্থী "পরীক্ষা শুরু করুন" চাপার মুহূর্ত থেকে ${minutes} মিনিট — পরীক্ষার শেষ সময় পেরিয়ে নয়। শিক্ষার্থীর পর্দায় ঘড়ি চলে। সময় বদলাতে পরীক্ষার সেটিংসের "সময় (মিনিট)"।`
            : 'পরীক্ষার শেষ সময় পর্যন্ত লেখা যায়; শিক্ষার্থীর পর্দায় শেষ হতে কত বাকি সেই ঘড়ি চলে।'}
        </Text>
      </Section>
      <Section title="পরীক্ষা শেষে খাতার ছবি জমার সময়">
        <Text note>
          লেখার সময় শেষ হলে এতক্ষণ খাতার ছবি তুলে জমা দেওয়া যায়, আগেই জমা দিতেও পারে। এর পরে ছবি দেওয়া খাতা নিজে
          থেকে জমা হয়ে যায়।
        </Text>
        <NumberChips
          name="grace"
          unit="মিনিট"
          offered={GRACES}
          stored={rules.graceMins}
          saves={saves}
          rule="upload_grace_mins"
          told={(value) => `খাতা জমার সময় এখন ${value}।`}
        />
        {rules.deadline !== null && <FixedDeadline rules={rules} saves={saves} />}
      </Section>
      <Section title="একটা খাতায় সর্বোচ্চ পাতা">
        <NumberChips
          name="pages"
          unit="পাতা"
          offered={PAGES}
          stored={rules.maxPages}
          saves={saves}
          rule="written_max_pages"
          told={(value) => `একটা খাতায় এখন সর্বোচ্চ ${value}।`}
        />
      </Section>
    </>
  );
}

/**
 * Shown only while a deadline is stored. Its text differs by clock: with personal clocks the
 * deadline is an outer limit and the minutes still count before it, otherwise the minutes don't
 * count as long as it stands. The button stores null, which brings the count by minutes back.
 */
function FixedDeadline({ rules, saves }: Props) {
  return (
    <AlertBox
      text={`একটা নির্দিষ্ট শেষ সময় বসানো আছে (${rules.deadline}${
        rules.hasOwnClock
          ? ') — এর পরে কেউ ছবি দিতে পারবে না; তার আগে প্রত্যেকের নিজের ঘড়ি আর জমার মিনিট খাটে।'
          : ') — যতক্ষণ আছে, মিনিটের হিসাব খাটে না।'
      }`}
    >
      <Button
        kind="outlined"
        fit
        small
        onPress={() =>
          saves.set('upload_deadline', null, 'নির্দিষ্ট শেষ সময় তুলে দেওয়া হয়েছে — এখন মিনিটের হিসাব।')
        }
      >
        নির্দিষ্ট সময় তুলে দিন
      </Button>
    </AlertBox>
  );
}

/** A choice of numbers for one rule. A tap on the stored one changes nothing. */
function NumberChips(props: {
  /**
   * Part of each chip's data-key: the name 'grace' with the value 15 gives 'rules-grace-15'.
   */
  name: string;
  unit: string;
  offered: readonly number[];
  /** The stored number; null for none. */
  stored: number | null;
  saves: RuleSaves;
  /** The rule's key in the record. */
  rule: string;
  /** The message once this value is saved. */
  told: (value: string) => string;
}) {
  const { name, stored, saves } = props;
  // Used for the chip and for the message after saving, so both word the value alike.
  const label = (value: number) => `${bn(value)} ${props.unit}`;
  return (
    <Chips<number | null>
      label={props.unit}
      choices={withStored(props.offered, stored).map((value) => ({
        value,
        label: label(value),
        'data-key': `rules-${name}-${value}`,
      }))}
      value={stored}
      onChange={(value) => {
        // null is a possible value only because nothing may be stored yet; it is no choice to
        // save, so a rule can't be cleared from here. With 15 stored, a tap on 15 stops here
        // without a request, and a tap on 30 goes on to saves.set.
        if (value === null || value === stored) return;
        return saves.set(props.rule, value, props.told(label(value)));
      }}
    />
  );
}
