import { useState } from 'react';
import { DECIMAL, isTyped, SIGNED, WHOLE } from '../../util/typed_number';
import { TextField, type TextFieldProps } from './text_field';

type Own = 'lines' | 'digits' | 'password' | 'obscured' | 'inputMode' | 'pattern' | 'onInvalid';

/**
 * A number that a person types, in either kind of digits; whole, unless `decimal` is set, and not below
 * 0, unless `signed` is. Its owner keeps the text and reads it by `readWhole`, `readDecimal` or
 * `readSigned`. What can't be read is told here, and holds back the `Form` around; an empty field doesn't.
 */
export function NumberField({
  decimal = false,
  signed = false,
  value,
  onChange,
  error,
  ...look
}: Omit<TextFieldProps, Own> & { decimal?: boolean; signed?: boolean }) {
  const [refused, setRefused] = useState(false);
  const pattern = decimal ? DECIMAL : signed ? SIGNED : WHOLE;
  const unreadable = (text: string) => !isTyped(pattern, text);
  const example = decimal ? 'সংখ্যায় লিখুন, যেমন ২.৫' : 'পূর্ণসংখ্যায় লিখুন, যেমন ২৫০';
  return (
    <TextField
      {...look}
      value={value}
      onChange={(text) => {
        // Half a number may look wrong: after a correction the fault is told only when the form is sent again.
        if (!unreadable(text)) setRefused(false);
        onChange(text);
      }}
      inputMode={decimal ? 'decimal' : 'numeric'}
      pattern={pattern}
      onInvalid={() => setRefused(true)}
      error={refused ? example : error}
    />
  );
}
