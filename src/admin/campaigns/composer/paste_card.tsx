/*
 * Takes pasted numbers as free text and shows how many valid ones are found in it. The text is
 * handed on unchanged, whatever the count.
 */
import { TextField } from '../../../kit/fields/text_field';
import { Card, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { bn } from '../../../util/digits';
import { numbersIn } from '../../../util/mobile_numbers';
import { CardLabel } from '../card_label';

/** Numbers that somebody types or pastes; the backend reads the very same text. */
export function PasteCard({ text, onChange }: { text: string; onChange: (text: string) => void }) {
  // Found anew from the text at each render, so it can't differ from what the field shows. At zero
  // the pill stays in view, only grey.
  const count = numbersIn(text).length;
  return (
    <Card gap={12}>
      <CardLabel title="৪. নম্বর পেস্ট করুন" hint="কমা, স্পেস বা নতুন লাইন — যেভাবেই লিখুন। নামসহ লাইনও চলে।" />
      <TextField
        aria-label="৪. নম্বর পেস্ট করুন"
        hint={'01712345678, 01812345678\n+8801912345678'}
        lines={[3, 10]}
        value={text}
        onChange={onChange}
      />
      <Row>
        <Pill color={count > 0 ? 'green' : 'grey'}>{`${bn(count)} টি বৈধ নম্বর`}</Pill>
      </Row>
    </Card>
  );
}
