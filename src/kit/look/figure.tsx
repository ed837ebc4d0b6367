import './figure.css';
import type { LucideIcon } from 'lucide-react';
import { Children, type ReactNode } from 'react';
import { type Color, tone } from './box';
import { Pressable } from './button';
import { FitText } from './fit_text';

interface GroupProps {
  children: ReactNode;
  /** They share a card with other things: without frames, and each name comes before its figure. */
  plain?: boolean;
  'data-key'?: string;
}

/** Several `Figure`s. A few share a row, or two on a phone; more of them stand in columns. */
export function Figures({ children, plain, ...named }: GroupProps) {
  const count = Children.toArray(children).length;
  return (
    <div
      className="k-figure-group"
      data-plain={plain || undefined}
      data-count={count > 6 ? 'many' : count}
      {...named}
    >
      <div>{children}</div>
    </div>
  );
}

const SIZES = { small: 17, normal: 20, large: 28 };

interface Props {
  /** Up to two lines. */
  label: string;
  value: string;
  icon?: LucideIcon;
  color?: Color;
  size?: keyof typeof SIZES;
  /** Opens what the figure counts. */
  onPress?: () => unknown;
}

/** A figure and its name, among others in `Figures`. */
export function Figure({ label, value, icon: Icon, color, size = 'normal', onPress }: Props) {
  const content = (
    <div className="k-figure-words">
      <small>{label}</small>
      <div>
        <FitText size={SIZES[size]}>{value}</FitText>
        {Icon && <Icon />}
      </div>
    </div>
  );
  return (
    <div className="k-figure" style={color && tone(color)}>
      {onPress ? (
        <Pressable onPress={onPress} radius={12}>
          {content}
        </Pressable>
      ) : (
        content
      )}
    </div>
  );
}
