/*
 * Collects a new exam in one draft object and sends it either as an exam or as a hidden draft. The
 * fields write to that draft through set or change, and both buttons submit the same form, having
 * first noted in a ref which of the two is meant. create then checks the draft, builds the request
 * and sends it through useExamCreation. On success the fields that belong to that one exam are
 * emptied, while the track, course and marks stay for the next.
 */
import { ListChecks, NotebookPen } from 'lucide-react';
import { useRef, useState } from 'react';
import { Form } from '../../../kit/fields/form';
import { NumberField } from '../../../kit/fields/number_field';
import { Select } from '../../../kit/fields/select';
import { Switch } from '../../../kit/fields/switch';
import { TextField } from '../../../kit/fields/text_field';
import { useDraft } from '../../../kit/fields/use_draft';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Box, Divider, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { DateField } from '../../../kit/pickers/date_field';
import { shortMoment } from '../../../util/dates';
import { Refusal } from '../../../util/failure';
import { asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { useExamCreation } from '../exam_creation';
import { BotCountField } from '../fields/bot_count_field';
import { ExamTypeSelect } from '../fields/exam_type_select';
import { SyllabusPartPicker } from '../fields/syllabus_part_picker';
import { TrackSelect } from '../fields/track_select';
import type { ExamChoices } from './exam_creator_tab';
import { type ExamDraft, examBody, holdsWork, missingIn, newDraft, ownPart } from './exam_draft';
import { pickResultTime } from './pick_times';
import { SubjectRows } from './subject_rows';
import { TimeFields } from './time_fields';

/** A new exam, drawn from the question bank; or a draft, to which questions come later. */
export function ExamForm({ choices, exams }: { choices: ExamChoices; exams?: RecordMap[] }) {
  const page = usePage();
  const { tracks, subjects, courses } = choices;
  // The first track is chosen beforehand. Without any track the value is null, and missingIn
  // refuses the form until one is picked.
  const [draft, set, reset] = useDraft(() => newDraft(tracks[0]?.id ?? null));
  /** The draft as it was sent last: only what hasn't been changed since is emptied afterwards. */
  const sent = useRef(draft);
  // Reached in two ways: from create with the server's reply, and from useExamCreation with none,
  // where the message falls back to the general line.
  const created = (reply: JsonMap = {}) => {
    reset(ownPart(sent.current));
    // The fields are emptied even if the page is no longer shown; only the message depends on
    // that.
    if (page.shown) showSnack(asText(reply.message) || 'তৈরি হয়েছে');
  };
  // The exams may still be undefined here, as the shelf's list loads apart from the choices.
  const creation = useExamCreation(() => created(), exams);
  // A ref and not state, because create has to read the choice made by the very press that
  // submits. State would reach it only after another render.
  const asDraft = useRef(false);
  // Tells which button's request is under way. The other one is disabled and stops being a submit
  // button meanwhile.
  const [sending, setSending] = useState<'exam' | 'draft' | null>(null);
  useUnsaved(holdsWork(draft));

  const create = async () => {
    // Checked before setSending, so a refusal leaves both buttons usable.
    const missing = missingIn(draft, asDraft.current);
    if (missing) throw new Refusal(missing);
    setSending(asDraft.current ? 'draft' : 'exam');
    // Noted before the wait, since the fields can be edited while the request runs. If the
    // syllabus is rewritten meanwhile, created compares it with this older draft and the new text
    // stays.
    sent.current = draft;
    const body = examBody(draft, asDraft.current);
    // finally frees the buttons after a failure too. The error then passes on, created is not
    // reached, and the form keeps all that was typed.
    const { reply } = await creation.send(body).finally(() => setSending(null));
    created(reply);
  };

  // Sets several fields at once by calling the setter of each key. The casts are needed because
  // Object.entries loses the link between a key and the type of its value.
  const change = (part: Partial<ExamDraft>) => {
    for (const [key, value] of Object.entries(part)) set(key as keyof ExamDraft)(value as never);
  };

  return (
    <Form onSubmit={create} gap={16}>
      <Text heading={2}>প্রশ্নব্যাংক থেকে পরীক্ষা তৈরি</Text>
      <TextField label="পরীক্ষার নাম" value={draft.title} onChange={set('title')} />
      <TrackSelect label="ট্র্যাক" tracks={tracks} value={draft.trackId} onChange={set('trackId')} />
      <Select
        label="কোর্স / ফোল্ডার (ঐচ্ছিক)"
        helper="যেমন: Bangladesh Bank AD (Stat) — Model Test"
        choices={[
          { value: null, label: 'কোনো কোর্সে নয়' },
          ...courses.map(({ id, title }) => ({ value: id, label: asText(title) })),
        ]}
        value={draft.courseId}
        onChange={(courseId) => {
          // The picked syllabus parts go with their course. Changing from course 4 with parts 7
          // and 9 to course 5 empties the list, whereas choosing course 4 again keeps both.
          if (courseId !== draft.courseId) change({ courseId, syllabusPartIds: [] });
        }}
      />
      <SyllabusPartPicker
        courseId={draft.courseId}
        picked={draft.syllabusPartIds}
        onChange={set('syllabusPartIds')}
      />
      <ExamTypeSelect label="পরীক্ষার ধরন" value={draft.type} onChange={set('type')} />
      <Marks draft={draft} set={set} />
      <BotCountField value={draft.botCount} onChange={set('botCount')} />
      <DateField
        label="ফলাফল প্রকাশের সময় (ঐচ্ছিক)"
        helper="না দিলে জমা দেওয়ার সাথে সাথেই ফল দেখা যাবে"
        text={draft.resultAt ? shortMoment(draft.resultAt) : 'সাথে সাথেই'}
        onPress={async () => {
          const picked = await pickResultTime(page, draft.resultAt);
          // A picker closed without a moment gives undefined, which must not overwrite the stored
          // time. Going back to null, for results at once, is left to onClear.
          if (picked) set('resultAt')(picked);
        }}
        onClear={draft.resultAt ? () => set('resultAt')(null) : undefined}
        clearLabel="মুছে দিন"
      />
      <Switch label="প্রিমিয়াম পরীক্ষা" on={draft.isPremium} onChange={set('isPremium')} />
      <Switch
        label="সেকশন-ভিত্তিক টাইমার"
        note="প্রতি বিষয়ের আলাদা সময়সীমা"
        on={draft.isSectional}
        onChange={set('isSectional')}
      />
      <TextField
        label="সিলেবাস (ঐচ্ছিক)"
        hint="কোন কোন অধ্যায় থেকে প্রশ্ন আসবে — শিক্ষার্থীরা আগে দেখতে পাবে"
        lines={3}
        value={draft.syllabus}
        onChange={set('syllabus')}
      />
      <TimeFields draft={draft} onChange={change} />
      <Divider />
      <SubjectRows
        subjects={subjects}
        rows={draft.rows}
        isSectional={draft.isSectional}
        onChange={set('rows')}
      />
      <Button
        submit={sending !== 'draft'}
        disabled={sending === 'draft'}
        icon={<ListChecks size={20} />}
        onPress={() => {
          // Must be set before the form submits, as create reads it first. Each button sets its
          // own value, so a choice left from an earlier press doesn't linger.
          asDraft.current = false;
        }}
      >
        পরীক্ষা তৈরি করুন
      </Button>
      <Button
        kind="outlined"
        submit={sending !== 'exam'}
        disabled={sending === 'exam'}
        icon={<NotebookPen size={20} />}
        onPress={() => {
          asDraft.current = true;
        }}
      >
        খসড়া হিসেবে সংরক্ষণ
      </Button>
      <Text note>খসড়া লুকানো থাকে — পরে প্রশ্ন যোগ করে "প্রকাশ করুন"-তে লাইভ করুন।</Text>
    </Form>
  );
}

/**
 * The type of the second item that useDraft returns, so that Marks can take the form's own setter
 * and stay bound to the keys of the draft.
 */
type Setter = ReturnType<typeof useDraft<ExamDraft>>[1];

/** The numbers that decide on marks, side by side as far as there is room. */
const Marks = ({ draft, set }: { draft: ExamDraft; set: Setter }) => (
  <Row gap={10} align="start" wrap>
    <Box grow minWidth={104}>
      <NumberField label="সময় (মিনিট)" value={draft.minutes} onChange={set('minutes')} />
    </Box>
    <Box grow minWidth={104}>
      <NumberField decimal label="নেগেটিভ" value={draft.negative} onChange={set('negative')} />
    </Box>
    <Box grow minWidth={104}>
      <NumberField label="পাশ %" helper="উপরের কত% পাশ" value={draft.pass} onChange={set('pass')} />
    </Box>
    <Box grow minWidth={104}>
      <NumberField
        label="কতবার"
        helper="একজন সর্বোচ্চ"
        value={draft.attempts}
        onChange={set('attempts')}
      />
    </Box>
    <Box grow minWidth={104}>
      <NumberField
        decimal
        label="কাট মার্ক"
        helper="খালি = পাশ% অনুযায়ী"
        value={draft.cutMark}
        onChange={set('cutMark')}
      />
    </Box>
  </Row>
);
