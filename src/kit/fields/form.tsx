import './field.css';
import {
  type KeyboardEvent,
  type ReactNode,
  type SubmitEvent,
  useContext,
  useEffect,
  useRef,
} from 'react';
import { errorMessage } from '../../util/failure';
import { currentSnack, showSnack } from '../layers/messenger';
import { Sending, usePress } from '../look/button';
import { LayerContext, PageContext, PageFormContext, useDismissal } from '../page/page_context';
import type { Input } from './field_handle';
import { holdForm, sendTyped } from './filled_in';
import { putKeyboardAway } from './keyboard';
import { leadToRefused } from './refused_field';

interface FormProps {
  /**
   * Sends the fields, once each of them can be read. While its promise runs, the `Button` with
   * `submit` is busy, and the dialog or sheet around it stays open; when it fails, the person reads
   * why. What is missing in the fields is told by a `Refusal`, which leads to the field that it names.
   */
  onSubmit: () => unknown;
  /** The dialog or sheet around it may be dismissed while it is being sent; the work goes on. */
  leavable?: boolean;
  /** The page's own form: a `Button` with `submit` in its bar or at its foot sends it too. */
  ofPage?: boolean;
  /**
   * Enter sends it once no field behind is empty: for a search, a sign-in or a question with one field.
   * Never for what reaches people, costs money or adds many things at once.
   */
  byEnter?: boolean;
  children: ReactNode;
}

/**
 * Fields that are sent together, by the `Button` with `submit`. Enter leads on to the next one, and sends
 * only where the form says so.
 */
export function Form({ gap = 14, ...props }: FormProps & { gap?: number }) {
  return <SentForm {...props} className="k-form" style={{ gap }} />;
}

/** What every form does, whatever it looks like. */
export function SentForm({
  onSubmit,
  leavable = false,
  ofPage = false,
  byEnter = false,
  children,
  ...look
}: FormProps & { className: string; style?: React.CSSProperties }) {
  const page = useContext(PageContext);
  const host = useContext(PageFormContext);
  const own = ofPage ? host : null;
  const form = useRef<HTMLFormElement>(null);
  const tell = (failure: unknown) => {
    if (!(page?.shown ?? true)) return;
    showSnack(errorMessage(failure));
    leadToRefused(failure, form.current);
  };
  const [work, press] = usePress(() => {
    // What stands there of the last try would be taken for an answer to this one.
    currentSnack.now = null;
    try {
      const hasWorked = sendTyped(form.current!);
      const sent = onSubmit();
      return sent instanceof Promise ? sent.then(hasWorked, tell) : undefined;
    } catch (failure) {
      tell(failure);
    }
  });
  useDismissal({ allowed: work !== 'running' || leavable });
  useEffect(() => own?.setSending(work), [own, work]);
  const layer = useContext(LayerContext);
  useEffect(() => (layer ? holdForm() : undefined), [layer]);

  const send = (event: SubmitEvent<HTMLFormElement>) => {
    event.preventDefault();
    if (event.currentTarget.checkValidity()) press(event);
    else event.currentTarget.querySelector<HTMLElement>('.k-field-input:invalid')?.focus();
  };

  /** Hears the press, not the key going down: with that an input method may only end its word. */
  const goOn = (event: KeyboardEvent<HTMLFormElement>) => {
    const { key, target, currentTarget } = event;
    if (key !== 'Enter') return;
    const fields = [...currentTarget.querySelectorAll<Input>(':is(input, textarea).k-field-input')];
    const at = fields.indexOf(target as Input);
    if (!(target instanceof HTMLInputElement) || at < 0 || target.dataset.enter) return;
    const went = fields.slice(at + 1).some((field) => {
      // One that is switched off or out of sight takes no focus: then it is the next one's turn.
      if (!byEnter || field.value === '') field.focus();
      return field === document.activeElement;
    });
    if (went || !byEnter) event.preventDefault();
    if (!went && !byEnter) putKeyboardAway();
  };

  return (
    <form {...look} ref={form} id={own?.id} noValidate onSubmit={send} onKeyPress={goOn}>
      <Sending value={work}>{children}</Sending>
    </form>
  );
}
