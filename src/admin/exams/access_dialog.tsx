import { useState } from 'react';
import { ExamsDeskApi } from '../../api/desks/exams_calls';
import { RadioGroup, RadioRow } from '../../kit/fields/radio';
import { TextField } from '../../kit/fields/text_field';
import { Text } from '../../kit/look/text';
import type { PageRoute } from '../../kit/page/navigator';
import { useUnsaved } from '../../kit/page/unsaved';
import { ascii } from '../../util/digits';
import { asList, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { FormDialog } from '../shared/dialogs/form_dialog';
import { LOST } from '../shared/dialogs/lost';
import { examShareLink } from '../shared/exam_link';
import { LinkBox } from '../shared/link_box';
import { ACCESS_MODES } from './record/exam_record';

/** Who may enter an exam by its link: "access_mode" and "preset_mobiles" of its record. */
type ExamAccess = Pick<JsonMap, 'access_mode' | 'preset_mobiles'>;

/** Shows the link, and who may enter by it. Answers what was saved, or nothing. */
export const openExamAccess = (page: PageRoute, exam: RecordMap): Promise<ExamAccess | undefined> =>
  page.dialog<ExamAccess>(() => <ExamAccessDialog exam={exam} />, { dismissible: 'back' });

/** One number a line, or with commas between them. */
const mobilesIn = (text: string): string[] =>
  ascii(text)
    .split(/[\n,]+/)
    .map((mobile) => mobile.trim())
    .filter(Boolean);

/** Reads "id", "title", "access_mode" and "preset_mobiles"; `openExamAccess` shows it. */
export function ExamAccessDialog({ exam }: { exam: RecordMap }) {
  const [mode, setMode] = useState(() => asText(exam.access_mode) || 'REGISTERED');
  const stored = asList(exam.preset_mobiles).map(asText).join('\n');
  const [mobiles, setMobiles] = useState(stored);
  const isPreset = mode === 'PRESET';
  useUnsaved(isPreset && mobiles !== stored, LOST);

  const save = async (): Promise<ExamAccess> => {
    const list = isPreset ? mobilesIn(mobiles) : [];
    const stored = await ExamsDeskApi.adminSetExamAccess(exam.id, mode, list);
    return {
      access_mode: stored.access_mode ?? mode,
      preset_mobiles: stored.preset_mobiles ?? list,
    };
  };

  return (
    <FormDialog title="শেয়ার লিংক ও অ্যাক্সেস" save="সংরক্ষণ" onSave={save}>
      <Text weight={700}>{asText(exam.title)}</Text>
      <LinkBox link={examShareLink(exam.id)} />
      <Text size={13.5} weight={700} color="muted">
        কারা এই লিংক দিয়ে পরীক্ষা দিতে পারবে?
      </Text>
      <RadioGroup label="কারা এই লিংক দিয়ে পরীক্ষা দিতে পারবে?" value={mode} onChange={setMode} gap={8}>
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
      {isPreset && (
        <TextField
          small
          label="অনুমোদিত মোবাইল (প্রতি লাইনে একটি)"
          hint={'01XXXXXXXXX\n01XXXXXXXXX'}
          lines={[3, 8]}
          inputMode="text"
          value={mobiles}
          onChange={setMobiles}
        />
      )}
    </FormDialog>
  );
}
