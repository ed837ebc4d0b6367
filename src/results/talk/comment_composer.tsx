/*
 * Holds the draft of a comment and sends it through the callback of its parent. The draft and the
 * sending flag live here, while the parent owns which comment is being answered and the ref to the
 * text field.
 */
import { X } from 'lucide-react';
import { type Ref, useState } from 'react';
import type { TextFieldHandle } from '../../kit/fields/field_handle';
import { TextField } from '../../kit/fields/text_field';
import { Button, IconButton } from '../../kit/look/button';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { typedSince } from '../../util/text';

/** Where a comment is written, or an answer to one. */
export function CommentComposer(props: {
  /** Whose comment is being answered. */
  answered?: string;
  /**
   * Called by the cross beside the answered name; the draft stays as it is.
   */
  onForget: () => void;
  /**
   * Gets the trimmed text. It should reject when sending fails, as the draft is cleared on
   * success.
   */
  onSend: (text: string) => Promise<unknown>;
  ref: Ref<TextFieldHandle>;
}) {
  const page = usePage();
  const [text, setText] = useState('');
  const [sending, setSending] = useState(false);

  const send = async () => {
    const body = text.trim();
    // Fewer than two characters after trimming are ignored without a message: " a " does nothing.
    if (body.length < 2) return;
    setSending(true);
    const sent = await page.attempt(() => props.onSend(body));
    setSending(false);
    // The field stays open while sending, so the current text may be longer than what was sent.
    // The updater compares the two and keeps what was added meanwhile; a failed attempt leaves the
    // draft alone.
    if (sent) setText((now) => typedSince(text, now));
  };

  return (
    <Column gap={8}>
      {props.answered !== undefined && (
        <Row gap={4}>
          <Text size={13} color="teal" grow>
            “{props.answered}”-কে জবাব দিচ্ছেন
          </Text>
          <IconButton icon={<X size={18} />} label="জবাব বাতিল" onPress={props.onForget} />
        </Row>
      )}
      <TextField
        ref={props.ref}
        hint="পরীক্ষা নিয়ে আপনার কথা লিখুন…"
        value={text}
        onChange={setText}
        lines={[1, 3]}
        limit={2000}
        counter={false}
        enterKeyHint="enter"
      />
      <Row gap={12}>
        <Text note grow>
          অ্যাডমিন অনুমোদন করার পর মন্তব্যটি সবাই দেখতে পাবেন।
        </Text>
        <Button small fit busy={false} disabled={sending} onPress={send}>
          {sending ? 'পাঠানো হচ্ছে…' : 'পাঠান'}
        </Button>
      </Row>
    </Column>
  );
}
