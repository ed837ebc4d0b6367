import { SendHorizontal } from 'lucide-react';
import { useState } from 'react';
import { Api } from '../api/api';
import { IconButton } from '../kit/button';
import { Row } from '../kit/layout';
import { showSnack } from '../kit/messenger';
import { TextField } from '../kit/text_field';

/** Where an answer is written. What is typed stays until it has been sent. */
export function ReplyBox({ onSend }: { onSend: (text: string) => Promise<unknown> }) {
  const [text, setText] = useState('');
  const send = async () => {
    try {
      await onSend(text.trim());
      // What was typed meanwhile is the beginning of the next one.
      setText((now) => (now.startsWith(text) ? now.slice(text.length) : now));
    } catch (failure) {
      showSnack(Api.errorMessage(failure));
    }
  };
  return (
    <Row gap={4} align="end" padding={[8, 6, 8, 12]}>
      <TextField
        hint="উত্তর লিখুন…"
        value={text}
        onChange={setText}
        lines={[1, 5]}
        small
        enterKeyHint="enter"
      />
      <IconButton
        icon={<SendHorizontal size={24} />}
        label="পাঠান"
        color="primary"
        disabled={!text.trim()}
        onPress={send}
      />
    </Row>
  );
}
