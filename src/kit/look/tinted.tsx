import './tinted.css';
import type { ReactNode } from 'react';
import { type Colour, tone } from './box';

/** A surface in a light tint of one colour, for what should be noticed. */
export function Tinted(props: {
  tone: Colour;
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
