import { Bot } from 'lucide-react';
import { useState } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { bn } from '../../../util/digits';

const MOST = 500;

/** How many made-up candidates stand in the merit list; 0 for none. */
export function BotCountField(props: { value: number; onChange: (count: number) => void }) {
  const { value, onChange } = props;
  const [typed, setTyped] = useState('');
  // The typed text is shown as long as it means the current value: "05" must not turn into "5" while somebody
  // types.
  const text = Number(typed) === value ? typed : String(value || '');
  return (
    <TextField
      label="বট পরীক্ষার্থী"
      hint="০"
      leading={<Bot size={20} />}
      digits
      value={text}
      onChange={(digits) => {
        setTyped(digits);
        onChange(Math.min(Number(digits), MOST));
      }}
      helper={
        value === 0
          ? 'খালি বা ০ = বন্ধ; যত জন চান লিখুন (সর্বোচ্চ ৫০০)'
          : `${bn(value)} জন বট পরীক্ষার্থী — গড় নম্বর পায়, টপার হয় না`
      }
    />
  );
}
