import { useState } from 'react';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { HtmlBody } from '../../../question_text/html_body';
import { DocPasteBox } from '../../shared/writing/doc_paste_box';
import { hasContent } from './has_content';

interface Props {
  html: string;
  onChange: (html: string) => void;
  /** The words of the button that empties the box. */
  clear: string;
  /** The words of the button that shows what students will see. */
  preview: string;
}

/** A document that is pasted, with a look at what students will see of it. */
export function PastedDocument({ html, onChange, clear, preview }: Props) {
  const [isSeen, setSeen] = useState(false);
  return (
    <Column gap={8}>
      <DocPasteBox html={html} onChange={onChange} />
      <Row justify="between" gap={8}>
        <Button
          kind="text"
          small
          fit
          color="red"
          onPress={() => {
            onChange('');
            setSeen(false);
          }}
        >
          {clear}
        </Button>
        <Button kind="text" small fit onPress={() => setSeen(!isSeen)}>
          {isSeen ? 'প্রিভিউ বন্ধ' : preview}
        </Button>
      </Row>
      {isSeen && (
        <Box border="hairline" radius={10} padding={12}>
          {hasContent(html) ? (
            <HtmlBody html={html} fontSize={14} />
          ) : (
            <Text note>এখনো কিছু পেস্ট করা হয়নি</Text>
          )}
        </Box>
      )}
    </Column>
  );
}
