/*
 * Shows the select fields and the date pickers with values that stress them. Selects holds three
 * choices: one that starts empty, one whose value is not in its list, and one with four hundred
 * entries. Dates asks for a moment and for a range of days through pickers opened over the page,
 * and keeps what they return.
 */
import { useState } from 'react';
import { Select } from '../src/kit/fields/select';
import { showSnack } from '../src/kit/layers/messenger';
import { Button } from '../src/kit/look/button';
import { Row } from '../src/kit/look/layout';
import { usePage } from '../src/kit/page/page_context';
import { DateField } from '../src/kit/pickers/date_field';
import { type DayRange, timeOf } from '../src/kit/pickers/day_range';
import { pickDateRange, pickMoment } from '../src/kit/pickers/pickers';
import { clockLabel, longDay } from '../src/util/dates';
import { bn } from '../src/util/digits';
import { Section } from './section';

export function Pickers() {
  return (
    <>
      <Selects />
      <Dates />
    </>
  );
}

const SUBJECTS = ['বাংলা ভাষা ও সাহিত্য', 'ইংরেজি', 'গণিত', 'সাধারণ জ্ঞান', 'কম্পিউটার'];

function Selects() {
  const [subject, setSubject] = useState<number | null>(null);
  // 999 is in none of the choices, so the field has to fall back on its unlisted text. Here null
  // is a real choice, "no course", unlike the subject above, where it means that nothing is chosen
  // yet.
  const [course, setCourse] = useState<number | null>(999);
  // Counts the calls of onChange, which the helper text shows.
  const [choices, setChoices] = useState(0);
  // Starts halfway down a list that runs from 0 to 399, so the chosen entry is far from the top.
  const [exam, setExam] = useState(200);
  return (
    <Section title="Select">
      <Select
        label="বিষয়"
        hint="বাছুন"
        choices={SUBJECTS.map((label, value) => ({ value, label }))}
        value={subject}
        onChange={setSubject}
        data-key="subject"
      />
      <Select
        label="কোন কোর্সে থাকবে"
        helper={`${bn(choices)} বার বাছা হয়েছে`}
        choices={[
          { value: null, label: 'কোনো কোর্সে নয়' },
          { value: 1, label: 'ব্যাংক প্রস্তুতি' },
        ]}
        value={course}
        unlisted="কোর্স #৯৯৯"
        onChange={(next) => {
          setCourse(next);
          setChoices(choices + 1);
        }}
        data-key="course"
      />
      <Select
        small
        aria-label="পরীক্ষা"
        choices={Array.from({ length: 400 }, (_, value) => ({
          value,
          label: `মডেল টেস্ট ${value} — সোনালী ব্যাংক অফিসার (ক্যাশ)`,
        }))}
        value={exam}
        onChange={setExam}
        data-key="exam"
      />
    </Section>
  );
}

const EVENING = { hour: 20, minute: 0 };

function Dates() {
  const page = usePage();
  const [end, setEnd] = useState<Date | null>(null);
  const [days, setDays] = useState<DayRange | null>(null);
  // A fixed clock keeps the pickers the same on any day. Months count from zero, so this is 10
  // March 2026, and the bounds below run from 5 March 2026 to 5 March 2027.
  const now = new Date(2026, 2, 10, 9, 30);
  const pickEnd = async () => {
    const moment = await pickMoment(page, {
      stored: end,
      start: now,
      first: new Date(2026, 2, 5),
      last: new Date(2027, 2, 5),
      help: 'কোন দিন শেষ হবে',
      startTime: EVENING,
      timeHelp: 'কখন শেষ হবে (রাত ১২টা = 12:00 AM)',
      dismissedTime: EVENING,
    });
    // A picker that is dismissed gives nothing, and the earlier end then stays. Clearing is a
    // separate act, offered just while an end is set.
    if (moment) setEnd(moment);
  };
  const pickDays = async () => {
    const picked = await pickDateRange(page, {
      start: days,
      first: new Date(2026, 0, 1),
      last: new Date(2027, 11, 31),
    });
    // The message tells both outcomes apart, but a dismissed picker leaves the earlier range as it
    // was.
    showSnack(picked ? 'বাছা হলো' : 'বাদ দেওয়া হলো');
    if (picked) setDays(picked);
  };
  return (
    <Section title="DateField, pickMoment, pickDateRange">
      <DateField
        label="অফার শেষ (ঐচ্ছিক)"
        text={end ? `${longDay(end)}, ${clockLabel(timeOf(end))}` : 'সময়সীমা নেই'}
        onPress={pickEnd}
        {...(end && { onClear: () => setEnd(null) })}
        clearLabel="সরান"
        data-key="end"
      />
      <Row>
        <Button fit small kind="outlined" onPress={() => void pickDays()} data-key="days">
          {days ? `${longDay(days.from)} → ${longDay(days.to)}` : 'তারিখ'}
        </Button>
      </Row>
    </Section>
  );
}
