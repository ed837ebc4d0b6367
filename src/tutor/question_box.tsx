import { SendHorizontal } from 'lucide-react';
import { useState } from 'react';
import { TextField } from '../kit/fields/text_field';

interface Props {
  start: string;
  /** The tutor still thinks: nothing more is sent, but the next question can be written. */
  waiting: boolean;
  /** Says whether the text was sent. */
  onSend: (text: string) => boolean;
}

/** Where a question is written. Enter sends it, with Shift it begins a new line. */
export function QuestionBox({ start, waiting, onSend }: Props) {
  const [text, setText] = useState(start);
  const send = () => {
    if (onSend(text)) setText('');
  };
  return (
    <div className="tutor-box">
      <TextField
        hint="আপনার প্রশ্ন লিখুন…"
        value={text}
        onChange={setText}
        lines={[1, 4]}
        enterKeyHint="send"
        onSubmit={send}
        small
      />
      <button
        type="button"
        className="tutor-send"
        aria-label="পাঠান"
        title="পাঠান"
        aria-disabled={waiting || undefined}
        // The keyboard stays for who is writing.
        onMouseDown={(event) => event.preventDefault()}
        onClick={send}
      >
        <SendHorizontal size={21} />
      </button>
    </div>
  );
}
