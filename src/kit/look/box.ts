import type { CSSProperties, ReactNode } from 'react';

/** The palette's names, as they stand in theme.css. */
export type Color =
  | 'page'
  | 'surface'
  | 'ink'
  | 'muted'
  | 'hairline'
  | 'primary'
  | 'gold'
  | 'error'
  | 'gold-wash'
  | 'deep-gold'
  | 'gold-line'
  | 'teal'
  | 'teal-wash'
  | 'deep-teal'
  | 'neutral-wash'
  | 'wrong-wash'
  | 'badge'
  | 'orange'
  | 'deep-orange'
  | 'offer'
  | 'orange-wash'
  | 'nav'
  | 'nav-grey'
  | 'marked'
  | 'red'
  | 'amber'
  | 'blue'
  | 'indigo'
  | 'leaf'
  | 'green'
  | 'grey'
  | 'brand'
  | 'deep-green'
  | 'light-green'
  | 'light-red'
  | 'light-grey'
  | 'cream'
  | 'paper'
  | 'white'
  | 'on-primary'
  | 'primary-container'
  | 'on-primary-container'
  | 'secondary-container'
  | 'on-secondary-container'
  | 'tertiary'
  | 'tertiary-container'
  | 'on-tertiary-container'
  | 'error-container'
  | 'on-error-container'
  | 'surface-lowest'
  | 'surface-low'
  | 'surface-container'
  | 'surface-high'
  | 'surface-highest'
  | 'outline'
  | 'model-test'
  | 'practice'
  | 'script'
  | 'plan-mcq'
  | 'plan-written'
  | 'cyan'
  | 'purple'
  | 'second-round'
  | 'inverse'
  | 'on-inverse';

/** A color as a ground, or on a ground that both schemes share. */
export const groundColor = (name: Color): string => `var(--${name})`;

/**
 * The same color where it is drawn on the page: words, icons, thin lines, tints. An accent has a
 * value for that in each scheme.
 */
export const wordColor = (name: Color): string => `var(--${name}-words, ${groundColor(name)})`;

/**
 * The same for a style sheet: `--tone` for what is drawn, `--tint` for the ground under it, thinned
 * to a few per cent.
 */
export const tone = (name: Color) =>
  ({
    '--tone': wordColor(name),
    '--tint': `var(--${name}-tint, ${wordColor(name)})`,
  }) as CSSProperties;

/** All sides; or top and bottom, then left and right; or top, right, bottom, left. */
export type Edges = number | readonly [number, number] | readonly [number, number, number, number];

export const edges = (sides: Edges): string =>
  typeof sides === 'number' ? `${sides}px` : sides.map((side) => `${side}px`).join(' ');

/** What every box of the kit understands. Sizes are pixels, or CSS lengths as text. */
export interface BoxProps {
  children?: ReactNode;
  padding?: Edges;
  margin?: Edges;
  width?: number | string;
  minWidth?: number | 'max-content';
  maxWidth?: number;
  height?: number | string;
  minHeight?: number;
  maxHeight?: number | string;
  /** Takes what room is left in a row or column; a number shares it out. */
  grow?: boolean | number;
  background?: Color;
  border?: Color;
  /** How thick the border is, where it should be seen more than others. */
  line?: number;
  radius?: number;
  /** Stands at the foot of the window and keeps clear of the system's bar there. */
  atFoot?: boolean;
  'data-key'?: string;
}

export function boxStyle(box: BoxProps): CSSProperties {
  const style: CSSProperties = {};
  if (box.padding !== undefined) style.padding = edges(box.padding);
  if (box.margin !== undefined) style.margin = edges(box.margin);
  if (box.width !== undefined) style.width = box.width;
  if (box.minWidth !== undefined) style.minWidth = box.minWidth;
  if (box.maxWidth !== undefined) style.maxWidth = box.maxWidth;
  if (box.height !== undefined) style.height = box.height;
  if (box.minHeight !== undefined) style.minHeight = box.minHeight;
  if (box.maxHeight !== undefined) style.maxHeight = box.maxHeight;
  if (box.grow) {
    style.flex = `${Number(box.grow)} 1 0`;
    style.minWidth ??= 0;
  }
  if (box.background) style.background = groundColor(box.background);
  if (box.border) style.border = `${box.line ?? 1}px solid ${groundColor(box.border)}`;
  if (box.radius !== undefined) style.borderRadius = box.radius;
  if (box.atFoot) style.borderBottom = 'var(--inset-bottom) solid transparent';
  return style;
}
