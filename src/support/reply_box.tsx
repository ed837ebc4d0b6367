import { SendHorizontal } from 'lucide-react';
import { useState } from 'react';
import { TextField } from '../kit/fields/text_field';
import { useHeard } from '../kit/fields/use_sure_request';
import { IconButton, Spinner } from '../kit/look/button';
import { Row } from '../kit/look/layout';
import { usePage } from '../kit/page/page_context';
import type { JsonMap } from '../util/parse';
import { typedSince } from '../util/text';
import type { ticketMessage } from './sure_messages';

interface Props {
  message: ReturnType<typeof ticketMessage>;
  /** The ticket's messages, as they were loaded last. */
  thread: JsonMap[] | undefined;
}

/** Where an answer is written. What is typed stays until it has been sent. */
export function ReplyBox({ message, thread }: Props) {
  const page = usePage();
  const [text, setText] = useState('');
  const [sent, setSent] = useState('');
  const [busy, setBusy] = useState(false);
  useHeard(message, () => setText((now) => typedSince(sent, now)), thread);
  const send = async () => {
    setBusy(true);
    setSent(text);
    if (await page.attempt(() => message.send(text.trim()))) {
      setText((now) => typedSince(text, now));
    }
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
