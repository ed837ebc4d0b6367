import { SendHorizontal } from 'lucide-react';
import { useState } from 'react';
import { TextField } from '../kit/fields/text_field';
import { useSending } from '../kit/fields/use_sending';
import { IconButton, Spinner } from '../kit/look/button';
import { Row } from '../kit/look/layout';

/** Where an answer is written. What is typed stays until it has been sent. */
export function ReplyBox({ onSend }: { onSend: (text: string) => Promise<unknown> }) {
  const [text, setText] = useState('');
  const [busy, send] = useSending();
  const sendReply = async () => {
    if (!(await send(() => onSend(text.trim())))) return;
    // What was typed meanwhile is the beginning of the next one.
    setText((now) => (now.startsWith(text) ? now.slice(text.length) : now));
  };
  return (
    <Row gap={4} align="end" padding={[8, 6, 8, 16]}>
      <TextField
        hint="উত্তর লিখুন…"
        value={text}
        onChange={setText}
        lines={[1, 5]}
        small
        enterKeyHint="enter"
      />
      <IconButton
        icon={busy ? <Spinner size={22} /> : <SendHorizontal size={24} />}
        label="পাঠান"
        color="primary"
        disabled={!text.trim()}
        onPress={sendReply}
      />
    </Row>
  );
}
