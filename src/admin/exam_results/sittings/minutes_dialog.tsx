/*
 * Opens a dialog that asks for a number of minutes and hands it to the caller as a promise. There
 * are two ways to answer: a button with a usual amount closes it at once, and the field goes
 * through `send`, which checks what was typed. Cancelling closes it without a value, so callers
 * get undefined. Nothing is sent to the backend from here.
 */
import { useState } from 'react';
import { NumberField } from '../../../kit/fields/number_field';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { PageRoute } from '../../../kit/page/navigator';
import { Refusal } from '../../../util/failure';
import { readWhole } from '../../../util/typed_number';
import { dialogWidth } from '../../shared/dialogs/dialog_width';
import { NoteBox } from '../../shared/note_box';

/**
 * In minutes. Each number serves as the React key of its button too, so none may occur twice.
 */
const USUAL = [10, 15, 30, 60, 120];

interface Question {
  title: string;
  text: string;
  /** A warning about those whom the extra time doesn't reach by itself. */
  note: string | false;
}

/** Asks how many minutes somebody gets in addition. */
export const askMinutes = (page: PageRoute, question: Question): Promise<number | undefined> =>
  page.dialog<number>((close) => <MinutesDialog {...question} close={close} />);

function MinutesDialog(props: Question & { close: (minutes?: number) => void }) {
  const { title, text, note, close } = props;
  // Kept as the typed text and turned into a number only on submit, so a half-typed value does no
  // harm.
  const [typed, setTyped] = useState('');
  const send = () => {
    const minutes = readWhole(typed, null);
    // Refuses 0 along with null, so callers can treat every falsy result as a cancelled dialog.
    // The thrown refusal keeps the dialog from reaching `close`, and it names the field by the
    // `data-key` used below.
    if (!minutes) throw new Refusal('কত মিনিট বাড়াবেন, লিখুন।', 'minutes');
    close(minutes);
  };
  return (
    <Dialog
      title={title}
      width={dialogWidth()}
      onSubmit={send}
      byEnter
      actions={
        <>
          <CancelButton onPress={() => close()} />
          <Button submit fit>
            বাড়ান
          </Button>
        </>
      }
    >
      <Column gap={14}>
        <Text color="muted" size={14}>
          {text}
        </Text>
        {note && <NoteBox>{note}</NoteBox>}
        <Row gap={8} wrap>
          {USUAL.map((minutes) => (
            <Button key={minutes} kind="outlined" small fit onPress={() => close(minutes)}>
              {`+${minutes} মিনিট`}
            </Button>
          ))}
        </Row>
        <NumberField
          label="অথবা নিজে লিখুন (মিনিট)"
          value={typed}
          onChange={setTyped}
          data-key="minutes"
        />
      </Column>
    </Dialog>
  );
}
