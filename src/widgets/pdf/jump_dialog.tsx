/*
 * Opens a dialog through the page it is given and turns the typed text into a page number, or
 * null. The number is checked only once the dialog has answered, so an entry out of range ends the
 * question like a cancel, with no message.
 */
import { useState } from 'react';
import { TextField } from '../../kit/fields/text_field';
import { CancelButton } from '../../kit/layers/cancel_button';
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import type { PageRoute } from '../../kit/page/navigator';
import { bn } from '../../util/digits';
import { readWhole } from '../../util/typed_number';

/** Asks which page to go to; null for none, and for what is no page's number. */
export async function askForPage(page: PageRoute, count: number): Promise<number | null> {
  const typed = await page.dialog<string>((close) => <JumpDialog count={count} onAnswer={close} />);
  const number = readWhole(typed ?? '', null);
  // Pages count from 1: of 12 pages, 1 and 12 pass, while 0 and 13 give null.
  return number !== null && number >= 1 && number <= count ? number : null;
}

/**
 * Submitting hands over the text unchecked; cancelling calls `onAnswer` without any.
 */
function JumpDialog(props: { count: number; onAnswer: (typed?: string) => void }) {
  const [typed, setTyped] = useState('');
  return (
    <Dialog
      title="পাতায় যান"
      onSubmit={() => props.onAnswer(typed)}
      byEnter
      actions={
        <>
          <CancelButton onPress={() => props.onAnswer()} />
          <Button kind="text" submit>
            যান
          </Button>
        </>
      }
    >
      <TextField
        label="পাতার নম্বর"
        helper={`১ থেকে ${bn(props.count)}`}
        value={typed}
        onChange={setTyped}
        inputMode="numeric"
        enterKeyHint="go"
        autoFocus
      />
    </Dialog>
  );
}
