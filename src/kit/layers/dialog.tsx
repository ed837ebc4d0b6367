import './dialog.css';
import { type CSSProperties, type ReactNode, useContext } from 'react';
import { SentForm } from '../fields/form';
import { Button } from '../look/button';
import { Text } from '../look/text';
import type { PageRoute } from '../page/navigator';
import { LayerContext, titleId } from '../page/page_context';

interface DialogProps {
  title?: ReactNode;
  children?: ReactNode;
  /** Text buttons at the foot, the refusal first. */
  actions?: ReactNode;
  /** Makes it a form, which the action with `submit` sends. */
  onSubmit?: () => unknown;
  /** So does Enter: see `Form`. */
  byEnter?: boolean;
  /** A form that may be dismissed while it is being sent; the work goes on. */
  leavable?: boolean;
  /** How wide its content is, where that should not decide itself; on a narrow screen it is less. */
  width?: number | string;
  /** It stands at the edge: what it is about stays in sight above it, or on a low screen beside it. */
  low?: boolean;
  /** A practised hand opens it over and over: it takes a press at once (see `press_guard.ts`). */
  quick?: boolean;
}

/** What a dialog holds: a title, content that scrolls when there is too much, and the answers. */
export function Dialog(props: DialogProps) {
  const { title, children, actions, onSubmit, byEnter, leavable, width, low, quick } = props;
  const layer = useContext(LayerContext);
  const parts = (
    <>
      {title && (
        <div id={layer ? titleId(layer) : undefined} className="k-dialog-title">
          {typeof title === 'string' ? <Text heading={2}>{title}</Text> : title}
        </div>
      )}
      <div className="k-dialog-content">{children}</div>
      {actions && <div className="k-dialog-actions">{actions}</div>}
    </>
  );
  const style =
    width === undefined
      ? undefined
      : { '--width': typeof width === 'number' ? `${width}px` : width };
  const look = {
    className: low ? 'k-dialog k-dialog-low' : 'k-dialog',
    style: style as CSSProperties,
    'data-quick': quick || undefined,
  };
  return onSubmit ? (
    <SentForm {...look} onSubmit={onSubmit} byEnter={byEnter} leavable={leavable}>
      {parts}
    </SentForm>
  ) : (
    <div {...look}>{parts}</div>
  );
}

/** Asks before something is done that can't be undone. Dismissing counts as no. */
export async function confirm(
  page: PageRoute,
  question: {
    title: string;
    text?: ReactNode;
    /** The word for doing it, such as "মুছুন". */
    yes: string;
    no?: string;
    danger?: boolean;
    /** The key of the button that does it. */
    'data-key'?: string;
  },
): Promise<boolean> {
  const answer = await page.dialog<boolean>((close) => (
    <Dialog
      title={question.title}
      actions={
        <>
          <Button kind="text" color="muted" onPress={() => close(false)}>
            {question.no ?? 'বাতিল'}
          </Button>
          <Button
            kind={question.danger ? 'danger' : 'text'}
            fit
            onPress={() => close(true)}
            data-key={question['data-key']}
          >
            {question.yes}
          </Button>
        </>
      }
    >
      {typeof question.text === 'string' ? <Text>{question.text}</Text> : question.text}
    </Dialog>
  ));
  return answer === true;
}
