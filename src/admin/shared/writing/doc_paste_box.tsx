import { Info } from 'lucide-react';
import { type ClipboardEvent, useRef, useState } from 'react';
import { webHost } from '../../../api/backend_address';
import type { Input } from '../../../kit/fields/field_handle';
import { TextField } from '../../../kit/fields/text_field';
import { confirm } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import {
  copiedDocument,
  documentOfText,
  isMoreThanLines,
  textOfDocument,
  withCopied,
} from './document_text';

interface Props {
  html: string;
  /** Called with the whole document after every change. */
  onChange: (html: string) => void;
}

const ONLY_LINES = {
  title: 'শুধু লেখা থাকবে',
  text: 'এখানে কিছু বদলালে টেবিল, ছবি ও সাজানো চলে যাবে, থাকবে শুধু লাইনগুলো। সব রেখে বদলাতে মূল ডকে বদলে আবার পেস্ট করুন।',
  yes: 'শুধু লেখা রাখুন',
  no: 'যেমন আছে থাক',
  danger: true,
};

/**
 * A field for a document that is pasted or typed. One with tables or pictures is kept as it was pasted, and
 * shown as plain lines; changing these turns it into plain text, after a question.
 */
export function DocPasteBox({ html, onChange }: Props) {
  const page = usePage();
  /** The text as it was typed, with its blanks, which the document doesn't keep. */
  const [lines, setLines] = useState(() => ({ html, text: textOfDocument(html) }));
  const now = lines.html === html ? lines : { html, text: textOfDocument(html) };
  /** The last text that was typed while the question is open: an input method may still finish a word then. */
  const typed = useRef<string | null>(null);

  const take = (html: string, text: string) => {
    setLines({ html, text });
    onChange(html);
  };

  const type = async (text: string) => {
    if (!isMoreThanLines(now.html)) {
      take(documentOfText(text), text);
      return;
    }
    const isAsked = typed.current !== null;
    typed.current = text;
    if (isAsked) return;
    const sure = await confirm(page, ONLY_LINES);
    const last = typed.current;
    typed.current = null;
    if (sure) take(documentOfText(last), last);
  };

  const paste = (event: ClipboardEvent<Input>) => {
    const copied = copiedDocument(event.clipboardData.getData('text/html'));
    if (copied === null) return;
    event.preventDefault();
    const { selectionStart: start, selectionEnd: end } = event.currentTarget;
    const html = withCopied(now, copied, [start ?? 0, end ?? 0]);
    take(html, textOfDocument(html));
    if (/<img\b[^>]*\ssrc=["']?file:/i.test(copied)) {
      showSnack('ছবিগুলো আসেনি — সেগুলো শুধু এই কম্পিউটারে আছে', { seconds: 8 });
    }
  };

  return (
    <Column gap={10}>
      <Row gap={8} align="start" background="gold-wash" radius={8} padding={[8, 10]}>
        <Icon of={Info} size={18} color="deep-gold" />
        <Text size={13} color="deep-gold" grow>
          ফোনের ক্লিপবোর্ড টেবিল/ছবি রাখে না — টেবিলসহ হুবহু বসাতে কম্পিউটারের ব্রাউজারে {webHost}/app/ থেকে
          করুন।
        </Text>
      </Row>
      <TextField
        hint="এখানে পেস্ট করুন…"
        lines={[6, 14]}
        value={now.text}
        onChange={(text) => void type(text)}
        onPaste={paste}
      />
    </Column>
  );
}
