import type { CSSProperties, ReactNode } from 'react';
import { type Color, wordColor } from './box';

interface TextProps {
  children?: ReactNode;
  size?: number;
  weight?: 400 | 500 | 600 | 700 | 800;
  color?: Color;
  /** What is said besides: pale, and as small as pale words may be. */
  note?: boolean;
  align?: 'start' | 'center' | 'end';
  /** Line height as a multiple of the size. */
  height?: number;
  /** Cuts after so many lines, with an ellipsis. */
  lines?: number;
  /** Figures and codes. */
  mono?: boolean;
  spacing?: number;
  strike?: boolean;
  /** Lets people select and copy it. */
  selectable?: boolean;
  /** Part of a sentence, instead of a paragraph of its own. */
  inline?: boolean;
  grow?: boolean;
  /** Stays whole on its one line in a row, where the words beside it give way. */
  whole?: boolean;
  /** The rank of a heading, which brings its look: see `HEADINGS`. */
  heading?: keyof typeof HEADINGS;
  /** The level that people hear, where the heading stands higher or lower than its rank tells. */
  level?: 1 | 2 | 3;
  'data-key'?: string;
}

/** The looks of headings: a page's name; a part of it, a dialog or a sheet; one thing among others. */
const HEADINGS = {
  1: { size: 22, weight: 700, height: 1.4 },
  2: { size: 17, weight: 700, height: 1.4 },
  3: { size: 15, weight: 700, height: 1.45 },
} as const;

/** All text on the screen. Blanks and line breaks stay as given. */
export function Text(props: TextProps) {
  const { align, lines, mono, spacing, strike, grow } = props;
  const look = props.heading && HEADINGS[props.heading];
  const weight = props.weight ?? look?.weight;
  const height = props.height ?? look?.height;
  const size = props.size ?? look?.size ?? (props.note ? 13.5 : undefined);
  const color = props.color ?? (props.note ? 'muted' : undefined);
  const style: CSSProperties = {
    fontSize: size,
    fontWeight: weight ?? (mono ? 700 : undefined),
    fontFamily: mono ? 'var(--mono)' : undefined,
    letterSpacing: spacing,
    color: color && wordColor(color),
    textAlign: align,
    // No last word alone on its line.
    textWrap: align === 'center' ? 'balance' : undefined,
    lineHeight: height,
    textDecoration: strike ? 'line-through' : undefined,
    userSelect: props.selectable ? 'text' : undefined,
    whiteSpace: 'pre-wrap',
    overflowWrap: 'anywhere',
  };
  if (props.whole) Object.assign(style, { flex: 'none', whiteSpace: 'pre' });
  if (grow) Object.assign(style, { flex: '1 1 0', minWidth: 0 });
  if (lines) {
    Object.assign(style, {
      display: '-webkit-box',
      WebkitBoxOrient: 'vertical',
      WebkitLineClamp: lines,
      overflow: 'hidden',
    });
    // The browser centres a cut line without its ellipsis, which then needs room beside it.
    if (align === 'center') Object.assign(style, { padding: '0 0.5em', margin: '0 -0.5em' });
  }
  const Tag = props.inline ? 'span' : 'div';
  return (
    <Tag
      data-key={props['data-key']}
      style={style}
      role={props.heading ? 'heading' : undefined}
      aria-level={props.level ?? props.heading}
    >
      {props.children}
    </Tag>
  );
}
