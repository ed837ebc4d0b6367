/*
 * Shows the kit's controls for choosing, with the small labels and marks that go beside them, as
 * working samples. Each section holds its own state, and where two controls are given the same
 * state, a change in one moves the other. No request is sent: slow work is imitated with timers,
 * and several presses answer with no more than a snack. The last section also pushes a page of
 * tabs, which brings its own scrolling views.
 */
import { BookOpen, Calendar, FileText, Image, Link, Radio, Users } from 'lucide-react';
import { useState } from 'react';
import { Chip, ChipRow, Chips, MultiChips } from '../src/kit/fields/chips';
import { RadioGroup, RadioRow } from '../src/kit/fields/radio';
import { Segmented } from '../src/kit/fields/segmented';
import { Checkbox, Switch } from '../src/kit/fields/switch';
import { showSnack } from '../src/kit/layers/messenger';
import { Button } from '../src/kit/look/button';
import { Fold } from '../src/kit/look/fold';
import { Icon } from '../src/kit/look/icon';
import { IconSquare } from '../src/kit/look/icon_square';
import { Column, Row } from '../src/kit/look/layout';
import { Pill } from '../src/kit/look/pill';
import { CardTitle, PressableCard } from '../src/kit/look/pressable_card';
import { ProgressBar } from '../src/kit/look/progress_bar';
import { Text } from '../src/kit/look/text';
import { Tinted } from '../src/kit/look/tinted';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { Tabs } from '../src/kit/page/tabs';
import { Section } from './section';

/**
 * State lives in the sections and not here, so a change in one section does not render the others
 * again.
 */
export function Choices() {
  return (
    <>
      <Switches />
      <Radios />
      <Segments />
      <ChipRows />
      <Parts />
    </>
  );
}

function Switches() {
  // Shared by the first switch and the one inside the card, so turning either turns both. The card
  // has a press of its own around that inner switch, which makes this the sample for one press
  // target within another.
  const [active, setActive] = useState(true);
  const [record, setRecord] = useState(false);
  const [agreed, setAgreed] = useState(false);
  // The backend answers after a while; until then the record is what it was.
  const save = async (on: boolean) => {
    // The new value is set only after these 700 ms. Setting it before the wait would leave nothing
    // to see of a switch whose answer comes late. The promise goes back to the switch through
    // `onChange`, so it can tell when the saving is over.
    await new Promise((done) => setTimeout(done, 700));
    setRecord(on);
  };
  // The disabled switch has a fixed `on` and an empty handler, since no state stands behind it.
  return (
    <Section title="Switch, Checkbox">
      <Column>
        <Switch label="সক্রিয় (শিক্ষার্থীরা দেখবেন)" on={active} onChange={setActive} />
        <Switch
          leading={<Icon of={Radio} size={20} color="error" />}
          label="লাইভ কুইজ (নির্দিষ্ট সময়ে)"
          note="নির্ধারিত সময়ে শুরু হবে; ড্যাশবোর্ডে কাউন্টডাউন দেখাবে"
          on={record}
          onChange={save}
          data-key="record"
        />
        <Switch label="বদলানো যায় না" on disabled onChange={() => {}} />
        <Checkbox
          label="তানিয়া রহমান"
          note="০১০১২৩৪৫৬৭৮"
          trailing={<Pill color="teal">কোর্স কিনেছেন</Pill>}
          on={agreed}
          onChange={setAgreed}
        />
        <PressableCard onPress={() => showSnack('কার্ড')} padding={12} border="hairline" radius={10}>
          <Row gap={8}>
            <Text grow>
              <CardTitle>কার্ডের ভেতরে নিজের সুইচ</CardTitle>
            </Text>
            <Switch aria-label="দেখা যায়" on={active} onChange={setActive} data-key="in-card" />
          </Row>
        </PressableCard>
      </Column>
    </Section>
  );
}

function Radios() {
  // Holds the `value` of the chosen row. The rows know only their own value, and the group brings
  // the two together, so the values must differ within a group. It starts on a row that exists, so
  // one is chosen from the beginning.
  const [mode, setMode] = useState('OPEN');
  return (
    <Section title="RadioGroup, RadioRow">
      <RadioGroup label="কারা দিতে পারবে" value={mode} onChange={setMode} gap={8}>
        <RadioRow framed value="OPEN" label="সবাই" note="লিংক থাকলেই দেওয়া যাবে" />
        <RadioRow
          framed
          value="PRESET"
          label="অনুমোদিত মোবাইল"
          note="তালিকায় থাকা নম্বর দিয়ে"
          trailing={<Text weight={700}>৳ ১২০</Text>}
        />
        <RadioRow framed value="NONE" label="কেউ না" disabled />
      </RadioGroup>
    </Section>
  );
}

function Segments() {
  const [kind, setKind] = useState('pdf');
  // Drives both lower controls. The numbers are values and not positions: 0 belongs to the middle
  // segment of the first control and to the left one of the second. Choosing 2 in the first leaves
  // the second with a value that none of its segments has.
  const [mode, setMode] = useState(0);
  return (
    <Section title="Segmented">
      <Segmented
        label="ধরন"
        value={kind}
        onChange={setKind}
        segments={[
          { value: 'pdf', label: 'PDF', icon: <FileText size={18} /> },
          { value: 'image', label: 'ছবি', icon: <Image size={18} /> },
          { value: 'link', label: 'লিংক', icon: <Link size={18} /> },
        ]}
      />
      <Segmented
        label="কীভাবে"
        value={mode}
        onChange={setMode}
        narrowBelow={520}
        segments={[
          { value: 2, label: 'ওয়ার্ড ফাইল', short: 'Word', icon: <FileText size={18} /> },
          { value: 0, label: 'CSV আপলোড', short: 'CSV', icon: <BookOpen size={18} /> },
          { value: 1, label: 'একটা একটা করে', short: 'একটা', icon: <Users size={18} /> },
        ]}
      />
      <Segmented
        label="লেখা"
        value={mode}
        onChange={setMode}
        narrowBelow={520}
        segments={[
          { value: 0, label: 'সাধারণ লেখা হিসেবে রাখুন' },
          { value: 1, label: 'ডকুমেন্ট থেকে পেস্ট করুন' },
        ]}
      />
    </Section>
  );
}

function ChipRows() {
  // The empty string is a real choice here, the one for all, and not a sign that nothing is
  // chosen.
  const [status, setStatus] = useState('');
  // The values are the places of the names in the list below, counted from 0, so 2 is the third
  // course. Putting a name in front would make the same number mean another course.
  const [courses, setCourses] = useState<number[]>([2]);
  // The chips of the last row keep no state: the chosen one stays chosen, and removing a number
  // only shows it in a snack. The numbers also serve as keys, so they must differ.
  return (
    <Section title="Chips, MultiChips, Chip">
      <Chips
        label="অবস্থা"
        value={status}
        onChange={(next) => {
          // An empty value is falsy, so the snack names it with the word for all. The snack comes
          // with each call of the handler, even if the value is the same as before.
          showSnack(`ট্যাপ: ${next || 'সব'}`, { seconds: 1 });
          setStatus(next);
        }}
        choices={[
          { value: '', label: 'সব ১২', fill: 'brand' },
          { value: 'wrong', label: 'ভুল দাগানো ৭', fill: 'error' },
          { value: 'blank', label: 'না দাগানো ৫', fill: 'nav-grey' },
        ]}
      />
      <MultiChips
        label="কোর্স"
        values={courses}
        onChange={setCourses}
        choices={['ব্যাংক', 'বিসিএস প্রিলি', 'শিক্ষক নিবন্ধন', 'প্রাথমিক', 'খাদ্য অধিদপ্তর'].map(
          (label, value) => ({ value, label }),
        )}
      />
      <ChipRow scroll label="ফিল্টার">
        <Chip chosen fill="nav" color="gold">
          সব
        </Chip>
        <Chip icon={<Calendar size={16} />} onPress={() => showSnack('তারিখ')}>
          তারিখ
        </Chip>
        {['০১০১২৩৪৫৬৭৮', '০১০৮৭৬৫৪৩২১', '০১০১১১২২২৩৩'].map((mobile) => (
          <Chip key={mobile} onRemove={() => showSnack(mobile)}>
            {mobile}
          </Chip>
        ))}
      </ChipRow>
    </Section>
  );
}

function Parts() {
  // Needed for the button at the end, which pushes the tabs as a page above the gallery. One of
  // the two progress bars gets a value and the other none, for work whose length is not known.
  const page = usePage();
  return (
    <Section title="Pill, Tinted, Icon, IconSquare, ProgressBar, Fold, Tabs">
      <Row gap={8} wrap>
        <Pill color="teal">চলছে</Pill>
        <Pill color="deep-gold" background="gold-wash" border="gold-line">
          খসড়া
        </Pill>
        <Pill>সম্পন্ন</Pill>
        <Pill color="error">ব্লক</Pill>
        <Pill color="orange" solid>
          ২৫% ছাড়
        </Pill>
        <Pill color="brand" icon={<Users size={12} />} size={12}>
          ৪ জন
        </Pill>
        <Pill color="amber">খোলা</Pill>
        <Icon of={BookOpen} size={20} color="teal" />
        <IconSquare icon={BookOpen} color="primary" />
      </Row>
      <Tinted tone="green" icon={<BookOpen size={20} />} headline="উত্তরপত্র খোলা">
        <Text size={14}>এখন সব প্রশ্নের ব্যাখ্যা পড়তে পারেন।</Text>
      </Tinted>
      <ProgressBar value={0.4} label="আপলোড" />
      <ProgressBar label="নামছে" height={2} color="teal" />
      <Fold title="বার্তার লেখা বদলাতে চাইলে (ঐচ্ছিক)">
        <Text>খালি রাখলে নিচের ধূসর লেখাটাই যায়।</Text>
      </Fold>
      <Row>
        <Button fit small onPress={() => void page.push(<TabPage />)}>
          ট্যাব
        </Button>
      </Row>
    </Section>
  );
}

function TabPage() {
  // Each name is both the tab's label and the text its view repeats, so it is plain which view is
  // showing. Only the first label carries a count; for the others the condition gives false, which
  // React draws as nothing.
  const names = ['ব্যবহারকারীর রিপোর্ট', 'প্রশ্নে আপত্তি', 'মন্তব্য', 'পরীক্ষার সততা', 'কাজের খাতা'];
  return (
    <Page title="ট্যাব" fill>
      <Tabs
        tabs={names.map((name, at) => ({
          label: (
            <>
              {name}
              {at === 0 && (
                <Pill solid color="orange">
                  3
                </Pill>
              )}
            </>
          ),
          view: <TabView name={name} />,
        }))}
      />
    </Page>
  );
}

function TabView({ name }: { name: string }) {
  // Pulling gets a promise that settles after 800 ms and reloads nothing. The thirty lines,
  // numbered 0 to 29, give the view something to scroll.
  return (
    <Page embedded onPull={() => new Promise((done) => setTimeout(done, 800))}>
      <Column padding={16} gap={12}>
        {Array.from({ length: 30 }, (_, at) => (
          <Text key={String(at)}>
            {name} {at}
          </Text>
        ))}
      </Column>
    </Page>
  );
}
