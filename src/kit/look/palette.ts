import type { CSSProperties } from 'react';
import { type Colour, colour, inkColour } from './box';

/** Type and colours for what is styled or painted by hand. */
export const VColors = {
  /** Figures and codes. Without a colour they take the one around them. */
  monoStyle({
    size,
    color,
    spacing = 0,
    weight = 700,
  }: {
    size: number;
    color?: Colour;
    spacing?: number;
    weight?: number;
  }): CSSProperties {
    return {
      fontFamily: 'var(--mono)',
      fontSize: size,
      color: color && inkColour(color),
      letterSpacing: spacing,
      fontWeight: weight,
    };
  },

  /** Headings. */
  displayStyle(color: Colour, size: number, height = 1.35): CSSProperties {
    return {
      fontFamily: 'var(--text)',
      color: inkColour(color),
      fontSize: size,
      lineHeight: height,
    };
  },

  /** The ground of a question marked for review, in the scheme in force. */
  markSurface: colour('gold-wash'),

  /** A colour's value now, for a canvas. */
  value(name: Colour): string {
    return getComputedStyle(document.documentElement).getPropertyValue(`--${name}`).trim();
  },
};
