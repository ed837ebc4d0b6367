/*
 * Draws the part of the form that splits an exam's marks in two and picks the teachers of each
 * part. Nothing is kept here: `info` is what is stored, `draft` is what is being edited, and each
 * edit goes up through `onChange` as a change of one field. Only the marks of the general part are
 * typed; those of the other part are worked out from them.
 */
import { MultiChips } from '../../../kit/fields/chips';
import { TextField } from '../../../kit/fields/text_field';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asText, type RecordMap } from '../../../util/parse';
import {
  fieldOf,
  type PartsDraft,
  type PartsInfo,
  type ScriptPart,
  shownMarks,
  subjectiveMarks,
} from './parts_draft';

interface Props {
  info: PartsInfo;
  draft: PartsDraft;
  /**
   * The choices for both parts. A part can still hold ids that are not among them, as it keeps
   * people who are no longer teachers.
   */
  teachers: readonly RecordMap[];
  /** Whether the exam or its course has teachers: they check a part that has none of its own. */
  hasOthers: boolean;
  busy: boolean;
  /**
   * Gets only the field that was edited, so the owner has to merge it into the draft.
   */
  onChange: (change: Partial<PartsDraft>) => void;
}

/** What each part is worth, and who checks it. */
export function PartFields({ info, draft, teachers, hasOthers, busy, onChange }: Props) {
  // Null, shown as a dash, where the text is no number or takes all the marks. Of 100, "30" leaves
  // 70 and "100" leaves null. This is only for display: `sentParts` decides what may be saved.
  const left = subjectiveMarks(info, draft.generalMarks);
  return (
    <>
      <Row gap={12} wrap>
        <Box width={170}>
          <TextField
            small
            label="সাধারণ অংশের নম্বর"
            value={draft.generalMarks}
            onChange={(generalMarks) => onChange({ generalMarks })}
            inputMode="decimal"
            trailing={`/${shownMarks(info.full)}`}
            disabled={info.locked || busy}
            data-key="parts-general-marks"
          />
        </Box>
        <Text>
          {left === null ? 'বিষয়ভিত্তিক অংশ: —' : `বিষয়ভিত্তিক অংশ: ${shownMarks(left)} নম্বর`}
        </Text>
      </Row>
      {info.parts.map((part) => (
        <PartTeachers
          key={part.key}
          part={part}
          isRunning={info.enabled}
          picks={draft[fieldOf(part.key)]}
          teachers={teachers}
          hasOthers={hasOthers}
          busy={busy}
          onChange={(picks) => onChange({ [fieldOf(part.key)]: picks })}
        />
      ))}
      {teachers.length === 0 && <Text note>কোনো শিক্ষক নেই — আগে "শিক্ষক তালিকা"য় শিক্ষক যোগ করুন।</Text>}
    </>
  );
}

/**
 * Disabled only while a save runs, not when the parts are locked: the teachers can still be
 * changed after marking has begun, unlike the marks above.
 */
function PartTeachers(props: {
  part: ScriptPart;
  isRunning: boolean;
  /**
   * Comes from the draft and not from `part.checkerIds`, so the note about an empty choice follows
   * each pick before it is saved.
   */
  picks: readonly number[];
  teachers: readonly RecordMap[];
  hasOthers: boolean;
  busy: boolean;
  onChange: (picks: number[]) => void;
}) {
  const { part, picks } = props;
  const title = `${part.label} কে দেখবেন?`;
  return (
    <Column gap={8}>
      <Text heading={3}>{title}</Text>
      <MultiChips
        label={title}
        choices={props.teachers.map(({ id, name }) => ({
          value: id,
          label: asText(name),
          'data-key': `part-${part.key}-${id}`,
        }))}
        values={picks}
        disabled={props.busy}
        onChange={props.onChange}
      />
      {picks.length === 0 && (
        <Text note>
          {props.hasOthers
            ? 'কাউকে বাছা নেই — কোর্স/পরীক্ষার শিক্ষকেরাই এই অংশ দেখবেন (পারলে দুই অংশ দুজনকে)।'
            : 'কাউকে বাছা নেই, কোর্স/পরীক্ষারও কোনো শিক্ষক নেই — এই অংশ কেউ দেখবেন না।'}
        </Text>
      )}
      {props.isRunning && part.total > 0 && (
        <Text size={13.5} weight={600} color="primary">{`দেখা হয়েছে ${part.progress}`}</Text>
      )}
    </Column>
  );
}
