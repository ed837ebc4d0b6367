import { VColors } from '../look/palette';
import { TextField, type TextFieldProps } from './text_field';

/** A one-time code, which the phone may offer to take from the message that brought it. */
export function CodeField({ length = 6, ...field }: TextFieldProps & { length?: number }) {
  return (
    <TextField
      hint={'•'.repeat(length)}
      aria-label="কোড"
      autoComplete="one-time-code"
      enterKeyHint="done"
      {...field}
      digits
      limit={length}
      counter={false}
      textStyle={{
        ...VColors.monoStyle({ size: 26, spacing: 10 }),
        // The last figure's spacing is balanced, so that the code stands in the middle.
        textIndent: 10,
        textAlign: 'center',
      }}
    />
  );
}
