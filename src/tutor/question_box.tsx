import { SendHorizontal } from 'lucide-react';
import { useState } from 'react';
import { TextField } from '../kit/fields/text_field';
import { IconButton } from '../kit/look/button';
import { Row } from '../kit/look/layout';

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
    <Row gap={8} align="end">
      <TextField
        hint="আপনার প্রশ্ন লিখুন…"
        value={text}
        onChange={setText}
        lines={[1, 4]}
        enterKeyHint="send"
        onSubmit={send}
        small
      />
      <IconButton
        icon={<SendHorizontal size={21} />}
        label="পাঠান"
        disabled={waiting}
        onPress={send}
        filled
        keepFocus
      />
    </Row>
  );
}
