import './pill.css';
import type { ReactNode } from 'react';
import { type Color, groundColor, tone } from './box';

/** A word or figure on a tint of its color: a state, a tag, a count. */
export function Pill(props: {
  children: ReactNode;
  color?: Color;
  /** In place of the tint. */
  background?: Color;
  border?: Color;
  /** The color as the ground, with white words. */
  solid?: boolean;
  icon?: ReactNode;
  size?: number;
  'data-key'?: string;
}) {
  const { color = 'muted', solid, border, size } = props;
  const background = props.background ?? (solid ? color : undefined);
  const style = {
    ...tone(solid ? 'white' : color),
    background: background && groundColor(background),
    borderColor: border && groundColor(border),
    fontSize: size,
  };
  return (
    <span className="k-pill" style={style} data-key={props['data-key']}>
      {props.icon}
      {props.children}
    </span>
  );
}
