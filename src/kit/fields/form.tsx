import './field.css';
import type { ReactNode } from 'react';

/**
 * Fields that are sent together. Enter in any of them presses the `Button` with `submit`, unless it
 * is busy or disabled.
 */
export function Form(props: { onSubmit: () => unknown; gap?: number; children: ReactNode }) {
  return (
    <form
      className="k-form"
      style={{ gap: props.gap ?? 14 }}
      noValidate
      onSubmit={(event) => {
        event.preventDefault();
        props.onSubmit();
      }}
    >
      {props.children}
    </form>
  );
}
