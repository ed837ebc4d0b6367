import { useState } from 'react';
import { DECIMAL, readDecimal, readWhole, WHOLE } from '../../util/typed_number';
import { TextField, type TextFieldProps } from './text_field';

type Own = 'lines' | 'digits' | 'password' | 'obscured' | 'inputMode' | 'pattern' | 'onInvalid';

/**
 * A number that a person types, in either kind of digits; whole, unless `decimal` is set. Its owner
 * keeps the text and reads it by `readWhole` or `readDecimal`. What can't be read is told here, and
 * holds back the `Form` around; an empty field doesn't.
 */
export function NumberField({
  decimal = false,
  value,
  onChange,
  error,
  ...look
}: Omit<TextFieldProps, Own> & { decimal?: boolean }) {
  const [refused, setRefused] = useState(false);
  const unreadable = (text: string) => (decimal ? readDecimal : readWhole)(text, 0) === null;
  const example = decimal ? 'সংখ্যায় লিখুন, যেমন ২.৫' : 'পূর্ণসংখ্যায় লিখুন, যেমন ২৫০';
  return (
    <TextField
      {...look}
      value={value}
      onChange={(text) => {
        // Told again only when it is sent again, not in the middle of the next number.
        if (!unreadable(text)) setRefused(false);
        onChange(text);
      }}
      inputMode={decimal ? 'decimal' : 'numeric'}
      pattern={decimal ? DECIMAL : WHOLE}
      onInvalid={() => setRefused(true)}
      error={refused ? example : error}
    />
  );
}
