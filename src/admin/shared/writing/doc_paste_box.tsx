import { Info } from 'lucide-react';
import { useState } from 'react';
import { webHost } from '../../../api/backend_address';
import { TextField } from '../../../kit/fields/text_field';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { documentOfText, textOfDocument } from './document_text';

interface Props {
  /** Read once: an owner that puts another document in its place gives the box another `key`. */
  initialHtml: string;
  /** Hears the whole document after every change that the person makes. */
  onChanged: (html: string) => void;
}

/** Where a document is pasted or typed as plain text. */
export function DocPasteBox({ initialHtml, onChanged }: Props) {
  const [text, setText] = useState(() => textOfDocument(initialHtml));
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
        value={text}
        onChange={(text) => {
          setText(text);
          onChanged(documentOfText(text));
        }}
      />
    </Column>
  );
}
