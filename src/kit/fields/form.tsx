import './field.css';
import {
  type KeyboardEvent,
  type ReactNode,
  type SubmitEvent,
  useContext,
  useRef,
  useState,
} from 'react';
import { errorMessage } from '../../util/failure';
import { currentSnack, showSnack } from '../layers/messenger';
import { Sending } from '../look/button';
import { PageContext, useDismissal } from '../page/page_context';
import type { Input } from './field_handle';

export interface FormProps {
  /**
   * Sends the fields, once each of them can be read. While its promise runs, the `Button` with
   * `submit` is busy, and the dialog or sheet around it stays open; when it fails, the person reads
   * why.
   */
  onSubmit: () => unknown;
  children: ReactNode;
}

/**
 * Fields that are sent together. Enter leads on to the next one that is still empty; where there is
 * none it presses the `Button` with `submit`, unless that is busy or disabled.
 */
export function Form({ gap = 14, ...props }: FormProps & { gap?: number }) {
  return <SentForm {...props} className="k-form" style={{ gap }} />;
}

/** What every form does, whatever it looks like. */
export function SentForm({
  onSubmit,
  children,
  ...look
}: FormProps & { className: string; style?: React.CSSProperties }) {
  const page = useContext(PageContext);
  const [busy, setBusy] = useState(false);
  const held = useRef(false);
  useDismissal({ allowed: !busy });

  const send = async (event: SubmitEvent<HTMLFormElement>) => {
    event.preventDefault();
    // A form in a dialog of this page is not this form's.
    event.stopPropagation();
    if (held.current) return;
    if (!event.currentTarget.checkValidity()) {
      event.currentTarget.querySelector<HTMLElement>('.k-field-input:invalid')?.focus();
      return;
    }
    // What was said of the try before is over.
    currentSnack.now = null;
    const sent = onSubmit();
    if (!(sent instanceof Promise)) return;
    held.current = true;
    setBusy(true);
    try {
      await sent;
    } catch (failure) {
      if (page?.shown ?? true) showSnack(errorMessage(failure));
    } finally {
      held.current = false;
      setBusy(false);
    }
  };

  const goOn = (event: KeyboardEvent<HTMLFormElement>) => {
    if (event.key !== 'Enter' || !(event.target instanceof HTMLInputElement)) return;
    const fields = [
      ...event.currentTarget.querySelectorAll<Input>(':is(input, textarea).k-field-input'),
    ];
    const at = fields.indexOf(event.target);
    const next = fields.find((field, place) => at >= 0 && place > at && field.value === '');
    if (!next) return;
    event.preventDefault();
    next.focus();
  };

  return (
    <form {...look} noValidate onSubmit={send} onKeyDown={goOn}>
      <Sending value={busy}>{children}</Sending>
    </form>
  );
}
