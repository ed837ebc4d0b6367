import { SendHorizontal } from 'lucide-react';
import { useRef, useState } from 'react';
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

/**
 * Where an answer is written. What is typed stays until it has been sent; who sends the next one meanwhile has it
 * sent after that.
 */
export function ReplyBox({ message, thread }: Props) {
  const page = usePage();
  const [text, setText] = useState('');
  const [sent, setSent] = useState('');
  const [busy, setBusy] = useState(false);
  /** The field's text as it is while something is sent, and whether the next message is to follow. */
  const box = useRef({ text: '', isNext: false });
  const write = (next: string) => {
    box.current.text = next;
    setText(next);
  };
  const drop = (sent: string) => write(typedSince(sent, box.current.text));
  useHeard(message, () => drop(sent), thread);
  const sendAll = async () => {
    const now = box.current;
    let isSent = true;
    while (isSent && now.isNext && now.text.trim()) {
      now.isNext = false;
      const { text } = now;
      setSent(text);
      isSent = await page.attempt(() => message.send(text.trim()));
      if (isSent) drop(text);
    }
    setBusy(false);
  };
  // Not held by what it sends: the next message may be written before the first has its answer.
  const send = () => {
    box.current.isNext = true;
    if (busy) return;
    setBusy(true);
    void sendAll();
  };
  return (
    <Row gap={4} align="end" padding={[8, 6, 8, 16]}>
      <TextField
        hint="উত্তর লিখুন…"
        value={text}
        onChange={write}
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
