import type { ReactNode } from 'react';
import { usePress } from '../../kit/look/button';

interface RailButtonProps {
  children: ReactNode;
  /** Its name, with what it is for. */
  label: string;
  caption?: string;
  chosen?: boolean;
  disabled?: boolean;
  /** Narrow enough for four in a row. */
  small?: boolean;
  onPress: (pressed: HTMLElement) => unknown;
  'data-key'?: string;
}

/** A tool of the rail. The words under it belong to it. */
export function RailButton(props: RailButtonProps) {
  const [, press] = usePress(props.onPress);
  return (
    <button
      type="button"
      className="rail-button"
      data-small={props.small || undefined}
      data-key={props['data-key']}
      aria-label={props.label}
      title={props.label}
      aria-pressed={props.chosen}
      disabled={props.disabled}
      onClick={press}
    >
      <span className="rail-face">{props.children}</span>
      {props.caption && <span className="rail-caption">{props.caption}</span>}
    </button>
  );
}
