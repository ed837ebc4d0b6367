/*
 * Collects subject, topic and text for a new ticket and calls onSent once it has been sent.
 */
import { useState } from 'react';
import { TextField } from '../kit/fields/text_field';
import { showSnack } from '../kit/layers/messenger';
import { CategoryChips } from './category_chips';
import { SheetForm } from './sheet_form';
import { newTicket } from './sure_messages';

/** A new question to the support team. */
export function NewTicketForm({ onSent }: { onSent: () => void }) {
  const [subject, setSubject] = useState('');
  const [category, setCategory] = useState('OTHER');
  const [text, setText] = useState('');
  // newTicket is passed as an initializer, so it runs once and every try from this form uses the
  // same request.
  const [ticket] = useState(newTicket);

  const send = async () => {
    // Spaces alone count as empty, and nothing is sent then.
    if (!subject.trim() || !text.trim()) {
      showSnack('বিষয় আর বিস্তারিত দুটোই লিখুন।');
      return;
    }
    // If this throws, onSent is not called and the fields keep their text.
    await ticket.send({ subject: subject.trim(), text: text.trim(), category });
    onSent();
  };

  return (
    <SheetForm onSend={send}>
      <TextField label="বিষয়" value={subject} onChange={setSubject} autoFocus enterKeyHint="next" />
      <CategoryChips value={category} onChange={setCategory} />
      <TextField label="বিস্তারিত লিখুন" value={text} onChange={setText} lines={[3, 8]} />
    </SheetForm>
  );
}
