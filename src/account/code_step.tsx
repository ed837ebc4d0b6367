import { useRef, useState } from 'react';
import { CodeField } from '../kit/fields/code_field';
import type { TextFieldHandle } from '../kit/fields/field_handle';
import { Form } from '../kit/fields/form';
import { ResendButton } from '../kit/fields/resend_button';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useBackGuard, usePage } from '../kit/page/page_context';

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
  const page = usePage();
  const [code, setCode] = useState('');
  /** What is under way: the code can't be checked and sent again at once. */
  const [awaited, setAwaited] = useState<'check' | 'code' | null>(null);
  const field = useRef<TextFieldHandle>(null);
  useBackGuard(() => {
    props.onBack?.(awaited !== null);
    return props.onBack !== undefined;
  });

  const ask = async (what: 'check' | 'code', request: () => Promise<unknown>) => {
    setAwaited(what);
    const went = await page.attempt(request);
    setAwaited(null);
    return went;
  };
  const submit = async () => {
    // How long a code is, only the backend knows.
    if (code.length < 4) {
      showSnack('কোডটি দিন');
      return;
    }
    if (await ask('check', () => props.onVerify(code))) return;
    field.current?.edit(({ text }) => ({ text, start: 0, end: text.length }));
    field.current?.focus();
  };
  const again = async () => {
    if (await ask('code', props.onResend)) setCode('');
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
      <Button submit disabled={awaited === 'code'}>
        এগিয়ে যান
      </Button>
      <Column align="center">
        <ResendButton sentAt={props.sentAt} disabled={awaited === 'check'} onPress={again} />
      </Column>
    </Form>
  );
}
