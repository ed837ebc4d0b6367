import { CodeField } from '../kit/fields/code_field';
import { Form } from '../kit/fields/form';
import { ResendButton } from '../kit/fields/resend_button';
import { Button } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useBackGuard } from '../kit/page/page_context';
import { useCodeEntry } from './code_entry';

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
  const entry = useCodeEntry(props.onVerify);
  const { awaited } = entry;
  useBackGuard(() => {
    props.onBack?.(awaited !== null);
    return props.onBack !== undefined;
  });

  return (
    <Form byEnter onSubmit={entry.submit} gap={16}>
      <Column gap={2} align="center">
        <Text align="center">{`কোড পাঠানো হয়েছে: ${contact}`}</Text>
        <Text align="center" color="muted">
          {contact.includes('@') ? 'ইমেইল দেখুন' : 'WhatsApp বা SMS দেখুন'}
        </Text>
      </Column>
      <CodeField ref={entry.field} value={entry.code} onChange={entry.setCode} autoFocus />
      <Button submit disabled={awaited === 'code'}>
        এগিয়ে যান
      </Button>
      <Column align="center">
        <ResendButton
          sentAt={props.sentAt}
          disabled={awaited === 'check'}
          onPress={() => entry.sendCode(props.onResend)}
        />
      </Column>
    </Form>
  );
}
