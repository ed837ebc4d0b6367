import './field.css';
import { type ReactNode, type SubmitEvent, useContext, useRef, useState } from 'react';
import { errorMessage } from '../../util/failure';
import { currentSnack, showSnack } from '../layers/messenger';
import { Sending } from '../look/button';
import { PageContext, useDismissal } from '../page/page_context';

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
 * Fields that are sent together. Enter in any of them presses the `Button` with `submit`, unless it
 * is busy or disabled.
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

  return (
    <form {...look} noValidate onSubmit={send}>
      <Sending value={busy}>{children}</Sending>
    </form>
  );
}
