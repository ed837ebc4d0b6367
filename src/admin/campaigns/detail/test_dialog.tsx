/*
 * Lets somebody confirm or change a phone number and hands the trimmed text back through the form
 * dialog.
 */
import { useState } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { Text } from '../../../kit/look/text';
import { FormDialog } from '../../shared/dialogs/form_dialog';

/** Asks for the number that a sample goes to; closes with it. */
export function TestDialog({ mobile }: { mobile: string }) {
  // The given number is just the starting value; a later change of the prop doesn't replace what
  // has been typed.
  const [typed, setTyped] = useState(mobile);
  return (
    <FormDialog title="নিজের নম্বরে নমুনা" cancel="থাক" save="পাঠান" onSave={async () => typed.trim()}>
      <TextField
        autoFocus
        aria-label="নিজের নম্বরে নমুনা"
        hint="01XXXXXXXXX"
        inputMode="tel"
        value={typed}
        onChange={setTyped}
      />
      <Text size={13.5} color="error">
        ⚠️ সত্যিকারের SMS — একটার টাকা কাটবে।
      </Text>
    </FormDialog>
  );
}
