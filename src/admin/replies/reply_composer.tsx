import { useState } from 'react';
import { TextField } from '../../kit/fields/text_field';
import { Dialog } from '../../kit/layers/dialog';
import { Button } from '../../kit/look/button';
import { Box, Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asText, type RecordMap } from '../../util/parse';
import { CancelButton } from '../shared/dialogs/cancel_button';
import { dialogWidth } from '../shared/dialogs/dialog_width';

/** An answer to a customer. Closes with true when it is to be sent; its owner keeps the text. */
export function ReplyComposer(props: {
  reply: RecordMap;
  text: string;
  onChange: (text: string) => void;
  close: (send?: boolean) => void;
}) {
  const { reply, close } = props;
  const [text, setText] = useState(props.text);
  const change = (typed: string) => {
    setText(typed);
    props.onChange(typed);
  };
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
          onChange={change}
        />
        <Text note>WhatsApp-এ যাবে (SMS-এ নয়)। বাংলায় লিখলেও বাড়তি খরচ নেই।</Text>
      </Column>
    </Dialog>
  );
}
