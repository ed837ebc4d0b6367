/*
 * Turns the record of one student's paper into a card with name, marks, times, device and a single
 * button. The `cancelled` flag steers it as a whole: the colours, the line with the reason, and
 * whether the button cancels the paper or gives it back. The card keeps no state of its own. Both
 * actions hand the whole record to a callback, so the card looks different only once the parent
 * passes a changed `student`.
 */
import { ShieldX, Undo2 } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Box, Card } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asFlag, asText, type JsonMap } from '../../../util/parse';
import { NameWithId } from '../../../widgets/people/student_id';
import { CardWord } from '../../shared/decisions/card_word';

interface Props {
  student: JsonMap;
  word: string;
  onCancel: (student: JsonMap) => Promise<unknown>;
  onGiveBack: (student: JsonMap) => Promise<unknown>;
}

/** Whose paper it is, what it came to, how it was handed in, and the button that cancels it. */
export function PaperHead({ student, word, onCancel, onGiveBack }: Props) {
  // Puts `missing` in place of an empty text. The times pass '—', so that their sentence stays
  // whole, while the other fields stay empty and can be filtered out.
  const text = (name: string, missing = '') => asText(student[name]) || missing;
  const isCancelled = asFlag(student.cancelled);
  // With an `app_version` of 2.1 the second part reads "v2.1"; without one it stays empty, so no
  // bare "v" is shown. If both parts are empty, the line is left out.
  const device = [text('ip'), text('app_version') && `v${text('app_version')}`];
  const marks = [
    `নম্বর ${text('score')}/${text('total_marks')}`,
    `সঠিক ${text('correct')}`,
    `ভুল ${text('wrong')}`,
    text('rank') && `র‍্যাঙ্ক ${text('rank')}`,
  ];
  return (
    <Card
      gap={6}
      background={isCancelled ? 'wrong-wash' : 'surface'}
      border={isCancelled ? 'error' : 'hairline'}
      data-key="paper-head"
    >
      <NameWithId
        name={[text('name'), text('mobile')].filter(Boolean).join(' • ')}
        id={student.user_id}
      />
      <Text>{marks.filter(Boolean).join(' • ')}</Text>
      <Text size={13.5}>
        {`শুরু ${text('started_label', '—')} → জমা ${text('submitted_label', '—')} (${text('duration_label', '—')})`}
      </Text>
      <Text size={13.5} color={asFlag(student.auto_submitted) ? 'amber' : 'muted'}>
        {text('submit_reason_label')}
      </Text>
      {device.some(Boolean) && <Text note>{device.filter(Boolean).join(' • ')}</Text>}
      {isCancelled && (
        <Text weight={700} color="error">{`বাতিল — ${text('cancelled_reason')}`}</Text>
      )}
      <CardWord>{word}</CardWord>
      <Box padding={[4, 0, 0, 0]}>
        <Button
          // The key makes another button of it once the paper is cancelled: a double press must not take that
          // back at once.
          key={String(isCancelled)}
          kind="outlined"
          color="error"
          small
          fit
          icon={isCancelled ? <Undo2 size={18} /> : <ShieldX size={18} />}
          onPress={() => (isCancelled ? onGiveBack : onCancel)(student)}
        >
          {isCancelled ? 'বাতিল প্রত্যাহার' : 'খাতা বাতিল করুন'}
        </Button>
      </Box>
    </Card>
  );
}
