import { Eye, Pencil } from 'lucide-react';
import { useRef, useState } from 'react';
import type { TextFieldHandle } from '../../../kit/fields/field_handle';
import { TextField } from '../../../kit/fields/text_field';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { RichBody } from '../../../question_text/rich_text';
import { TEXT_TOOLS } from './notation';
import { ToolBar } from './tool_bar';

interface Props {
  label: string;
  value: string;
  onChange: (text: string) => void;
  /** The fewest lines that it is high; it grows with the text. */
  minLines: number;
}

/** A longer text with paragraphs, lists and formulas, written or looked at as students will see it. */
export function ExplanationEditor({ label, value, onChange, minLines }: Props) {
  const field = useRef<TextFieldHandle>(null);
  const [isPreview, setPreview] = useState(false);
  return (
    <Column>
      <Row>
        <Text size={14} weight={600} grow>
          {label}
        </Text>
        <Button
          kind="text"
          small
          icon={isPreview ? <Pencil size={16} /> : <Eye size={16} />}
          onPress={() => setPreview(!isPreview)}
        >
          {isPreview ? 'সম্পাদনা' : 'প্রিভিউ'}
        </Button>
      </Row>
      {isPreview && (
        <Box border="hairline" radius={10} padding={12} minHeight={90}>
          {value.trim() ? (
            <RichBody text={value} size={14} height={1.6} />
          ) : (
            <Text note>— কিছু লেখা হয়নি —</Text>
          )}
        </Box>
      )}
      {/* Only hidden, so that the cursor and the steps to undo are kept. */}
      <div hidden={isPreview}>
        <ToolBar groups={TEXT_TOOLS} field={field} />
        <TextField
          ref={field}
          small
          aria-label={label}
          hint="ফাঁকা লাইন = নতুন প্যারাগ্রাফ। গণিত $…$ এর ভেতরে, যেমন $\frac{a}{b}$"
          lines={[minLines, Number.POSITIVE_INFINITY]}
          value={value}
          onChange={onChange}
        />
      </div>
    </Column>
  );
}
