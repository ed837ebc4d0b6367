import './tinted.css';
import type { CSSProperties, ReactNode } from 'react';
import { type Colour, inkColour } from '../kit/look/box';

/** A surface in a light tint of one colour, for what should be noticed. */
export function Tinted(props: {
  tone: Colour;
  icon: ReactNode;
  headline: ReactNode;
  children?: ReactNode;
}) {
  return (
    <div className="tinted" style={{ '--tone': inkColour(props.tone) } as CSSProperties}>
      <div className="tinted-headline">
        {props.icon}
        <span>{props.headline}</span>
      </div>
      {props.children}
    </div>
  );
}
