/*
 * Wraps a text field so that formulas can be typed with buttons and seen rendered. Focus reported
 * by the field decides, once settled, whether the tool bar is there, and the typed value decides
 * whether the rendered line appears below. The bar and the field share one ref, through which the
 * tools write.
 */
import { Eye } from 'lucide-react';
import { type RefObject, useRef, useState } from 'react';
import type { TextFieldHandle } from '../../../kit/fields/field_handle';
import { TextField, type TextFieldProps } from '../../../kit/fields/text_field';
import { useSettled } from '../../../kit/fields/use_settled';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { RichLine } from '../../../question_text/rich_text';
import { MATH_TOOLS } from './notation';
import { ToolBar } from './tool_bar';

/**
 * `onFocusChange` is taken out because the component needs it for its own state; a caller's
 * handler would replace or lose one of the two.
 */
type MathFieldProps = Omit<TextFieldProps, 'ref' | 'onFocusChange'> & {
  ref?: RefObject<TextFieldHandle | null>;
};

/** A short text with formulas: their tools above it while somebody writes, and what it will look like below. */
export function MathField({ ref, ...props }: MathFieldProps) {
  const own = useRef<TextFieldHandle>(null);
  // A caller that passes a ref shares it with the tool bar; otherwise the field's own is used.
  const field = ref ?? own;
  const [isFocused, setFocused] = useState(false);
  const isWriting = useSettled(isFocused);
  return (
    <Column>
      {isWriting && <ToolBar groups={[MATH_TOOLS]} field={field} />}
      <TextField {...props} ref={field} onFocusChange={setFocused} />
      {RichLine.hasMath(props.value) && (
        <Row gap={6} align="baseline" padding={[6, 4, 0, 4]}>
          <Icon of={Eye} size={14} color="muted" />
          <RichLine text={props.value} size={13.5} height={1.4} grow />
        </Row>
      )}
    </Column>
  );
}
