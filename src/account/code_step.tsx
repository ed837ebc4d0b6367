import { useRef, useState } from 'react';
import { CodeField } from '../kit/fields/code_field';
import type { TextFieldHandle } from '../kit/fields/field_handle';
import { Form } from '../kit/fields/form';
import { ResendButton } from '../kit/fields/resend_button';
import { useSending } from '../kit/fields/use_sending';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useBackGuard } from '../kit/page/page_context';

/** Where a person types the code that was sent to them, or asks for another. */
export function CodeStep(props: {
  contact: string;
  /** When the last code was sent; unknown for one from before the client was started anew. */
  sentAt: number | null;
  onVerify: (code: string) => Promise<unknown>;
  onResend: () => Promise<unknown>;
  /** Takes over the way back. `busy` tells that a reply is still due. */
  onBack?: (busy: boolean) => void;
}) {
  const { contact } = props;
  const [code, setCode] = useState('');
  const [verifying, verify] = useSending();
  const [resending, resend] = useSending();
  const field = useRef<TextFieldHandle>(null);
  useBackGuard(() => {
    props.onBack?.(verifying || resending);
    return props.onBack !== undefined;
  });

  const submit = async () => {
    // How long a code is, only the backend knows.
    if (code.length < 4) {
      showSnack('কোডটি দিন');
      return;
    }
    if (await verify(() => props.onVerify(code))) return;
    field.current?.edit(({ text }) => ({ text, start: 0, end: text.length }));
    field.current?.focus();
  };
  const again = async () => {
    if (await resend(props.onResend)) setCode('');
    field.current?.focus();
  };

  return (
    <Form onSubmit={submit} gap={16}>
      <Column gap={2} align="center">
        <Text align="center">{`কোড পাঠানো হয়েছে: ${contact}`}</Text>
        <Text align="center" color="muted">
          {contact.includes('@') ? 'ইমেইল দেখুন' : 'WhatsApp বা SMS দেখুন'}
        </Text>
      </Column>
      <CodeField ref={field} value={code} onChange={setCode} autoFocus />
      <Button submit busy={verifying} disabled={resending}>
        এগিয়ে যান
      </Button>
      <Column align="center">
        <ResendButton sentAt={props.sentAt} disabled={verifying} onPress={again} />
      </Column>
    </Form>
  );
}
