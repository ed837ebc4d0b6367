import { SendHorizontal } from 'lucide-react';
import { useState } from 'react';
import { TextField } from '../kit/fields/text_field';
import { IconButton, Spinner } from '../kit/look/button';
import { Row } from '../kit/look/layout';
import { usePage } from '../kit/page/page_context';
import { typedSince } from '../util/text';

/** Where an answer is written. What is typed stays until it has been sent. */
export function ReplyBox({ onSend }: { onSend: (text: string) => Promise<unknown> }) {
  const page = usePage();
  const [text, setText] = useState('');
  const [busy, setBusy] = useState(false);
  const send = async () => {
    setBusy(true);
    if (await page.attempt(() => onSend(text.trim()))) setText((now) => typedSince(text, now));
    setBusy(false);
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
        onPress={send}
      />
    </Row>
  );
}
