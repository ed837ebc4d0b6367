/*
 * Draws the form in which an administrator edits a stored exam, as three titled groups ending in
 * the submit button. It keeps no state: a field shows its value from `settings` and reports an
 * edit through `onChange`, and the owner has to merge that part and render again before the new
 * value shows. The marks, result time, schedule and place components get the same props, so they
 * work on the same held settings. Nothing is sent while fields change; submitting the form runs
 * `onSave`.
 */
import {
  Clock,
  Flag,
  Folder,
  type LucideIcon,
  Minus,
  Percent,
  Repeat,
  Save,
  SlidersHorizontal,
  Timer,
} from 'lucide-react';
import type { ComponentProps, ReactNode } from 'react';
import { Form } from '../../../kit/fields/form';
import { NumberField } from '../../../kit/fields/number_field';
import { Switch } from '../../../kit/fields/switch';
import { TextField } from '../../../kit/fields/text_field';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { RecordFailure } from '../../shared/record_failure';
import { SectionHead } from '../../shared/section_head';
import { BotCountField } from '../fields/bot_count_field';
import { ExamTypeSelect } from '../fields/exam_type_select';
import { isWrittenOnly } from './exam_content';
import type { ExamSettings } from './exam_settings';
import type { LoadedExam } from './loaded_exam';
import { PlaceFields } from './place_fields';
import { ResultTimeField, TimeFields } from './time_fields';

export interface SettingsProps {
  /**
   * The exam as it was read, not as it is being edited. Its content decides whether the mark
   * fields appear, and its status whether the schedule offers an end.
   */
  loaded: LoadedExam;
  /**
   * What the form holds now, including changes that aren't saved yet.
   */
  settings: ExamSettings;
  /**
   * Takes just the keys that changed, and the owner must keep the others. Values that belong
   * together go in one call, as the schedule does with `day` and `startTime`.
   */
  onChange: (part: Partial<ExamSettings>) => void;
}

/** All settings of an exam. They are saved only by the button at the end. */
export function SettingsForm({
  of,
  onSave,
  ...props
}: SettingsProps & ComponentProps<typeof RecordFailure> & { onSave: () => Promise<void> }) {
  // `of` and `onSave` are split off above, so that `props` can be spread into the parts below
  // without them.
  const { loaded, settings, onChange } = props;
  return (
    <Form onSubmit={onSave} gap={28}>
      <RecordFailure of={of} />
      <Part icon={SlidersHorizontal} title="সেটিংস">
        <TextField
          label="পরীক্ষার নাম"
          value={settings.title}
          onChange={(title) => onChange({ title })}
          data-key="title"
        />
        <Pair>
          <NumberField
            small
            label="সময় (মিনিট)"
            leading={<Timer size={20} />}
            value={settings.minutes}
            onChange={(minutes) => onChange({ minutes })}
            data-key="minutes"
          />
          <NumberField
            small
            label="কতবার দেওয়া যাবে"
            leading={<Repeat size={20} />}
            value={settings.attempts}
            onChange={(attempts) => onChange({ attempts })}
          />
        </Pair>
        <Switch
          label="সবাই আবার দিতে পারবে"
          note={settings.allowsRetake ? MANY_TIMES : ONCE}
          on={settings.allowsRetake}
          onChange={(allowsRetake) => onChange({ allowsRetake })}
        />
        {isWrittenOnly(loaded.content) ? (
          <Text note>{ONLY_WRITTEN}</Text>
        ) : (
          <MarkFields {...props} />
        )}
        <BotCountField value={settings.botCount} onChange={(botCount) => onChange({ botCount })} />
        <ExamTypeSelect label="ধরন" value={settings.type} onChange={(type) => onChange({ type })} />
        <ResultTimeField {...props} />
        <TextField
          label="সিলেবাস (ঐচ্ছিক)"
          lines={[2, 5]}
          value={settings.syllabus}
          onChange={(syllabus) => onChange({ syllabus })}
        />
      </Part>
      <Part icon={Clock} title="কখন হবে (শিডিউল)">
        <TimeFields {...props} />
      </Part>
      <Part icon={Folder} title="তাক, কোর্স ও প্রকাশ">
        <PlaceFields {...props} />
        <Button submit icon={<Save size={20} />}>
          সেটিংস সংরক্ষণ
        </Button>
      </Part>
    </Form>
  );
}

const Part = (props: { icon: LucideIcon; title: string; children: ReactNode }) => (
  <Column gap={16}>
    <SectionHead icon={props.icon} title={props.title} />
    {props.children}
  </Column>
);

/**
 * This text points to the attempts field above the switch by its label, so renaming or moving that
 * field means changing the words here too.
 */
const MANY_TIMES = 'উপরের "কতবার দেওয়া যাবে" সংখ্যাটিই এখন নিয়ম।';
/**
 * Shown while the switch is off, although the attempts field stays editable. It warns that an exam
 * which was started but not handed in has used up the one chance.
 */
const ONCE =
  'একবারই দেওয়া যাবে — শুরু করে জমা না দিলেও সুযোগটি খরচ হয়ে যাবে। একজনকে আলাদা অনুমতি দিতে হাজিরা খাতায় ↻ বোতামটি ব্যবহার করুন।';
/**
 * Takes the place of MarkFields and names its three fields, so the two have to change together.
 * Hiding the fields doesn't call `onChange`, so their values stay in `settings` as they were.
 */
const ONLY_WRITTEN =
  'লিখিত পরীক্ষা — নেগেটিভ মার্ক, পাশ %, কাট মার্ক আর "সমাধান উন্মুক্ত" শুধু MCQ-র জন্য, তাই এখানে দেখানো হচ্ছে না।';

/**
 * The marks that apply to multiple-choice questions only. An empty cut mark is a valid choice: as
 * its label tells, the pass percentage then decides. Negative and cut marks take decimals, the
 * pass percentage doesn't.
 */
const MarkFields = ({ settings, onChange }: SettingsProps) => (
  <>
    <Pair>
      <NumberField
        small
        decimal
        label="নেগেটিভ মার্ক"
        leading={<Minus size={20} />}
        value={settings.negative}
        onChange={(negative) => onChange({ negative })}
      />
      <NumberField
        small
        label="পাশ %"
        leading={<Percent size={20} />}
        value={settings.pass}
        onChange={(pass) => onChange({ pass })}
      />
    </Pair>
    <NumberField
      small
      decimal
      label="কাট মার্ক (খালি = পাশ% অনুযায়ী)"
      leading={<Flag size={20} />}
      value={settings.cutMark}
      onChange={(cutMark) => onChange({ cutMark })}
    />
  </>
);

/** Two fields side by side. */
const Pair = ({ children }: { children: readonly [ReactNode, ReactNode] }) => (
  <Row gap={10} align="start">
    <Box grow>{children[0]}</Box>
    <Box grow>{children[1]}</Box>
  </Row>
);
