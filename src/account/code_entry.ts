import { useRef, useState } from 'react';
import type { TextFieldHandle } from '../kit/fields/field_handle';
import { showSnack } from '../kit/layers/messenger';
import { usePage } from '../kit/page/page_context';

/**
 * A code that a person types, has checked with `onVerify`, or has sent again: never both at once. A
 * wrong one stays, selected, to be typed over.
 */
export function useCodeEntry(onVerify: (code: string) => Promise<unknown>) {
  const page = usePage();
  const [code, setCode] = useState('');
  /** What is under way. */
  const [awaited, setAwaited] = useState<'check' | 'code' | null>(null);
  const field = useRef<TextFieldHandle>(null);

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
    if (await ask('check', () => onVerify(code))) return;
    field.current?.edit(({ text }) => ({ text, start: 0, end: text.length }));
    field.current?.focus();
  };
  const sendCode = async (request: () => Promise<unknown>) => {
    // The one before is void. The new one may be here, and typed, before the reply is.
    if (await ask('code', request)) setCode((now) => (now === code ? '' : now));
    field.current?.focus();
  };
  return { code, setCode, field, awaited, submit, sendCode };
}
