import type { CSSProperties } from 'react';
import { type Color, groundColor, wordColor } from './box';

/** Type and colors for what is styled or painted by hand. */
export const VColors = {
  /** Figures and codes. Without a color they take the one around them. */
  monoStyle({
    size,
    color,
    spacing = 0,
    weight = 700,
  }: {
    size: number;
    color?: Color;
    spacing?: number;
    weight?: number;
  }): CSSProperties {
    return {
      fontFamily: 'var(--mono)',
      fontSize: size,
      color: color && wordColor(color),
      letterSpacing: spacing,
      fontWeight: weight,
    };
  },

  /** Headings. */
  displayStyle(color: Color, size: number, height = 1.35): CSSProperties {
    return {
      fontFamily: 'var(--text)',
      color: wordColor(color),
      fontSize: size,
      lineHeight: height,
    };
  },

  /** The ground of a question marked for review, in the scheme in force. */
  markSurface: groundColor('gold-wash'),

  /** A color's value now, for a canvas. */
  value(name: Color): string {
    return getComputedStyle(document.documentElement).getPropertyValue(`--${name}`).trim();
  },
};
