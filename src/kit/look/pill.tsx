import './pill.css';
import type { CSSProperties, ReactNode } from 'react';
import { type Colour, colour } from './box';

/** A word or figure on a tint of its colour: a state, a tag, a count. */
export function Pill(props: {
  children: ReactNode;
  color?: Colour;
  /** In place of the tint. */
  background?: Colour;
  border?: Colour;
  /** The colour as the ground, with white words. */
  solid?: boolean;
  icon?: ReactNode;
  size?: number;
  'data-key'?: string;
}) {
  const { color = 'muted', background, border, size } = props;
  const style = {
    '--pill': colour(color),
    background: background && colour(background),
    borderColor: border && colour(border),
    fontSize: size,
  } as CSSProperties;
  return (
    <span
      className="k-pill"
      style={style}
      data-solid={props.solid || undefined}
      data-ground={Boolean(background) || undefined}
      data-key={props['data-key']}
    >
      {props.icon}
      {props.children}
    </span>
  );
}
