import './tinted.css';
import type { ReactNode } from 'react';
import { type Color, tone } from './box';

/** A surface in a light tint of one color, for what should be noticed. */
export function Tinted(props: {
  tone: Color;
  icon: ReactNode;
  headline: ReactNode;
  children?: ReactNode;
}) {
  return (
    <div className="tinted" style={tone(props.tone)}>
      <div className="tinted-headline">
        {props.icon}
        <span>{props.headline}</span>
      </div>
      {props.children}
    </div>
  );
}
