/*
 * Lets a teacher type a mark and closes only with one that can be read and is not above `most`. A
 * refused text keeps the dialog open with an error below the field. Cancelling calls `onDone`
 * without a mark, which the caller must tell apart from a mark of 0.
 */
import { useState } from 'react';
import { TextField } from '../../kit/fields/text_field';
import { CancelButton } from '../../kit/layers/cancel_button';
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { markText } from '../../widgets/scripts/mark_text';
import { readTypedMark } from './typed_mark';

interface Props {
  most: number;
  mark: number | null;
  /** With the mark, or without one when it stays as it is. */
  onDone: (mark?: number) => void;
}

/** Asks for a mark that has no button. */
export function TypedMarkDialog({ most, mark, onDone }: Props) {
  // Starts with the present mark, selected as a whole, so that typing replaces it.
  const [typed, setTyped] = useState(mark === null ? '' : markText(mark));
  const [isWrong, setWrong] = useState(false);
  const submit = () => {
    // With `most` at 10, "12" reads as null and sets the error, while "0" is passed on.
    const read = readTypedMark(typed, most);
    setWrong(read === null);
    if (read !== null) onDone(read);
  };
  return (
    <Dialog
      title={`নম্বর লিখুন (০–${markText(most)})`}
      width={300}
      onSubmit={submit}
      byEnter
      actions={
        <>
          <CancelButton onPress={() => onDone()} />
          <Button fit submit>
            ঠিক আছে
          </Button>
        </>
      }
    >
      <TextField
        value={typed}
        onChange={(text) => {
          // The error goes away with the first change and comes back only if the next submit fails
          // too.
          setWrong(false);
          setTyped(text);
        }}
        inputMode="decimal"
        enterKeyHint="done"
        helper="সিকি পর্যন্ত চলে: ৭, ৭.৫, ৭.২৫"
        error={isWrong ? `০ থেকে ${markText(most)}-এর মধ্যে একটা সংখ্যা দিন।` : undefined}
        aria-label="নম্বর"
        autoFocus
        selectAll
        data-key="mark-typed"
      />
    </Dialog>
  );
}
