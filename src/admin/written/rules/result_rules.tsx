/*
 * Offers the choice whether marks reach students without a separate publishing step, and at which
 * moment. The controls show the rules they are given and keep no choice of their own, so a change
 * appears here only with new rules from the parent. Each change goes to saves.set with the field's
 * name, the new value and the sentence to show on success. Those saves run one after the other, so
 * the last choice stays.
 */
import { Chips } from '../../../kit/fields/chips';
import { Switch } from '../../../kit/fields/switch';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { RuleSaves } from './rule_saves';
import type { Rules } from './rules';

/**
 * The value is what gets stored in written_publish_when, and it also ends the data-key, as in
 * "rules-when-OVER". The done text is shown only after the save has succeeded.
 */
const MOMENTS = [
  {
    value: 'CHECKED',
    label: 'শিক্ষক দেখলেই',
    done: 'এখন থেকে শিক্ষক নম্বর দিলেই শিক্ষার্থী ফল দেখবে — আগে দেখা খাতাগুলোও প্রকাশ হলো।',
  },
  {
    value: 'OVER',
    label: 'সবার পরীক্ষা শেষ হলে',
    done: 'এখন থেকে সবার পরীক্ষা শেষ হলে ফল আসবে।',
  },
];

/** Whether students see their marks without anybody publishing them, and when. */
export function ResultRules({ rules, saves }: { rules: Rules; saves: RuleSaves }) {
  // publishWhen is null where the record lacks that field; the moments then stay hidden even while
  // the switch is on.
  const { publishesAtOnce, publishWhen, overLabel } = rules;
  return (
    <Column gap={8}>
      <Switch
        label="শিক্ষক নম্বর দিলেই শিক্ষার্থী ফল দেখবে"
        note={
          publishesAtOnce
            ? 'নম্বর আর শিক্ষকের দাগ দেওয়া খাতা দেখবে, নোটিফিকেশনও পাবে।'
            : 'বন্ধ — শিক্ষক নম্বর দিলেও শিক্ষার্থী দেখবে না, যতক্ষণ না "ফল প্রকাশ করুন" চাপেন।'
        }
        on={publishesAtOnce}
        onChange={(on) =>
          saves.set(
            'written_auto_publish',
            on,
            on
              ? 'চালু — শিক্ষক নম্বর দিলে শিক্ষার্থী নিজে থেকে ফল দেখবে।'
              : 'বন্ধ — "ফল প্রকাশ করুন" চাপলে তবে শিক্ষার্থী ফল দেখবে।',
          )
        }
        data-key="rules-autopublish"
      />
      {publishesAtOnce && publishWhen !== null && (
        <>
          <Chips
            label="শিক্ষার্থী কখন ফল দেখবে"
            choices={MOMENTS.map(({ value, label }) => ({
              value,
              label,
              'data-key': `rules-when-${value}`,
            }))}
            value={publishWhen}
            onChange={(value) => {
              // The lookup relies on Chips answering with one of the choices above, which are
              // built from this same list.
              const moment = MOMENTS.find((one) => one.value === value)!;
              // Pressing the moment that is already chosen sends nothing and shows no message.
              if (value === publishWhen) return;
              return saves.set('written_publish_when', value, moment.done);
            }}
          />
          <Text note>
            {publishWhen === 'OVER'
              ? `সবার পরীক্ষার সময় (খাতা জমাসহ) শেষ হলে — ${overLabel}। পরে বসা কেউ আগে শেষ করা বন্ধুর দাগানো খাতা দেখে উত্তর শুধরে নিতে পারে না।`
              : 'শিক্ষক নম্বর দেওয়ার সাথে সাথেই সেই শিক্ষার্থী দেখবে, পরীক্ষা চলতে থাকলেও। পরীক্ষা অনেকক্ষণ খোলা থাকলে পরে বসা কেউ বন্ধুর দাগানো খাতা দেখে নিতে পারে — তখন "সবার পরীক্ষা শেষ হলে" বাছুন।'}
          </Text>
        </>
      )}
    </Column>
  );
}
