/*
 * Shows the customer's message above a field for the answer and tells the caller only whether to
 * send. The typed text travels through the shared `Answers`: each change is kept there under the
 * reply's id and comes back through `useValue`. The dialog thus has no draft of its own, and
 * closing it without sending leaves the text for the next time.
 */
import { TextField } from '../../kit/fields/text_field';
import { CancelButton } from '../../kit/layers/cancel_button';
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { Box, Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { asText, type RecordMap } from '../../util/parse';
import { dialogWidth } from '../shared/dialogs/dialog_width';
import type { Answers } from './answers';

/**
 * An answer to a customer. Closes with true when it is to be sent. The text is that of `answers`: one that
 * turns out to have gone already leaves the field too.
 */
export function ReplyComposer(props: {
  reply: RecordMap;
  answers: Answers;
  close: (send?: boolean) => void;
}) {
  const { reply, answers, close } = props;
  const text = useValue(answers.texts)[reply.id] ?? '';
  // Judged by the trimmed text, as that is what `Answers` sends. Both the button and `onSubmit`
  // look at it, so a submit that doesn't come from the button can't send blanks either.
  const isEmpty = text.trim() === '';
  return (
    <Dialog
      title={`${asText(reply.name) || asText(reply.phone)}-কে জবাব`}
      width={dialogWidth()}
      onSubmit={() => !isEmpty && close(true)}
      actions={
        <>
          <CancelButton label="থাক" onPress={() => close()} />
          <Button submit fit fill="green" disabled={isEmpty}>
            পাঠান
          </Button>
        </>
      }
    >
      <Column gap={12}>
        <Box background="teal-wash" radius={10} padding={[10, 12]}>
          <Text lines={4}>{asText(reply.body)}</Text>
        </Box>
        <TextField
          hint="জবাব লিখুন…"
          lines={[3, 6]}
          limit={2000}
          autoFocus
          value={text}
          onChange={(typed) => answers.keep(reply.id, typed)}
        />
        <Text note>WhatsApp-এ যাবে (SMS-এ নয়)। বাংলায় লিখলেও বাড়তি খরচ নেই।</Text>
      </Column>
    </Dialog>
  );
}
