/*
 * Puts an exam's share link beside a form for who may enter by it. The form reads the exam anew by
 * its id, and accessOf turns the reply into two text fields, which AccessFields shows and edits.
 * On saving, mobilesIn splits the text back into a list, and the mode goes out with it. The exam
 * handed in gives only the id and the title, so the access settings shown come from the fresh
 * read.
 */
import { ExamsDeskApi } from '../../api/desks/exams_calls';
import { RadioGroup, RadioRow } from '../../kit/fields/radio';
import { TextField } from '../../kit/fields/text_field';
import { useRecordForm } from '../../kit/fields/use_record_form';
import { Spinner } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { PageRoute } from '../../kit/page/navigator';
import { useUnsaved } from '../../kit/page/unsaved';
import { ascii } from '../../util/digits';
import { asList, asMap, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { CLOSE_UNSAVED } from '../shared/dialogs/close_unsaved';
import { FormDialog } from '../shared/dialogs/form_dialog';
import { examShareLink } from '../shared/exam_link';
import { LinkBox } from '../shared/link_box';
import { ACCESS_MODES } from './record/exam_record';

/** Shows an exam's link, and sets who may enter by it. */
export const openExamAccess = (page: PageRoute, exam: RecordMap): Promise<unknown> =>
  page.dialog(() => <ExamAccessDialog exam={exam} />, { dismissible: 'back' });

/** One number a line, or with commas between them. */
const mobilesIn = (text: string): string[] =>
  ascii(text)
    .split(/[\n,]+/)
    .map((mobile) => mobile.trim())
    .filter(Boolean);

/** Who may enter an exam, as the form's fields hold it: the mobile numbers one a line. */
const accessOf = (exam: JsonMap = {}) => ({
  mode: asText(exam.access_mode) || 'REGISTERED',
  mobiles: asList(exam.preset_mobiles).map(asText).join('\n'),
});

/**
 * Derived from accessOf, so a field added there reaches the form and AccessFields without a second
 * declaration.
 */
type Access = ReturnType<typeof accessOf>;

/**
 * The dialog of `openExamAccess`. It reads anew who may enter: saving from an old list would shut out those
 * whom a colleague has let in since.
 */
export function ExamAccessDialog({ exam }: { exam: RecordMap }) {
  const form = useRecordForm({
    read: async () => asMap((await ExamsDeskApi.adminExamPreview(exam.id)).event),
    draftOf: accessOf,
  });
  const { draft, record, failure } = form;
  // Only an edited list in PRESET mode counts as unsaved; a changed mode alone does not. The text
  // is compared as accessOf renders the record, so one more blank line counts as a change although
  // mobilesIn would drop it.
  useUnsaved(draft.mode === 'PRESET' && draft.mobiles !== accessOf(record).mobiles, CLOSE_UNSAVED);

  // The list is sent in either mode, also while its field is hidden. For example 'a, b\n\nc' goes
  // out as three entries, a, b and c; a number typed twice stays twice.
  const save = () =>
    form.save(({ mode, mobiles }) =>
      ExamsDeskApi.adminSetExamAccess(exam.id, mode, mobilesIn(mobiles)),
    );

  // Saving stays disabled until the record is there, since the draft made from nothing would send
  // REGISTERED with an empty list. The spinner shows only while there is neither a record nor a
  // failure.
  return (
    <FormDialog title="শেয়ার লিংক ও অ্যাক্সেস" save="সংরক্ষণ" of={form} disabled={!record} onSave={save}>
      <Text weight={700}>{asText(exam.title)}</Text>
      <LinkBox link={examShareLink(exam.id)} />
      <Text size={13.5} weight={700} color="muted">
        কারা এই লিংক দিয়ে পরীক্ষা দিতে পারবে?
      </Text>
      {record && <AccessFields access={draft} onChange={form.form.type} />}
      {!record && !failure && (
        <Row justify="center" minHeight={240}>
          <Spinner color="primary" />
        </Row>
      )}
    </FormDialog>
  );
}

interface FieldsProps {
  access: Access;
  /**
   * Takes just the changed part, so picking a mode leaves the typed numbers in the draft, and they
   * show again on going back to PRESET.
   */
  onChange: (part: Partial<Access>) => void;
}

function AccessFields({ access: { mode, mobiles }, onChange }: FieldsProps) {
  return (
    <>
      <RadioGroup
        label="কারা এই লিংক দিয়ে পরীক্ষা দিতে পারবে?"
        value={mode}
        onChange={(mode) => onChange({ mode })}
        gap={8}
      >
        {ACCESS_MODES.map(({ value, label, note }) => (
          <RadioRow
            key={value}
            framed
            value={value}
            label={<Text weight={700}>{label}</Text>}
            note={note}
          />
        ))}
      </RadioGroup>
      {mode === 'PRESET' && (
        <TextField
          small
          label="অনুমোদিত মোবাইল (প্রতি লাইনে একটি)"
          hint={'01XXXXXXXXX\n01XXXXXXXXX'}
          lines={[3, 8]}
          inputMode="text"
          value={mobiles}
          onChange={(mobiles) => onChange({ mobiles })}
        />
      )}
    </>
  );
}
