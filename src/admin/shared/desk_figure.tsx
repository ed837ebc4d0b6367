import './desk_figure.css';
import type { LucideIcon } from 'lucide-react';
import { Children, type ReactNode } from 'react';
import type { Colour } from '../../kit/look/box';
import { Pressable } from '../../kit/look/button';
import { FitText } from '../../kit/look/fit_text';
import { Icon } from '../../kit/look/icon';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

const SIZES = { small: 17, normal: 20, large: 28 };

/** Up to six share a row, or two on a phone; more of them stand in columns. */
export const DeskFigures = (props: { children: ReactNode; 'data-key'?: string }) => {
  const count = Children.toArray(props.children).length;
  return (
    <div
      className="desk-figures"
      data-key={props['data-key']}
      data-count={count > 6 ? 'many' : count}
    >
      <div>{props.children}</div>
    </div>
  );
};

interface Props {
  label: string;
  value: string;
  icon?: LucideIcon;
  color?: Colour;
  size?: keyof typeof SIZES;
  /** It leads to what it counts. */
  onPress?: () => unknown;
}

/** One figure of a desk: the value above its name. It stands in `DeskFigures`. */
export function DeskFigure({ label, value, icon, color, size = 'normal', onPress }: Props) {
  const content = (
    <>
      <Row gap={4}>
        <Text weight={700} color={color} grow>
          <FitText size={SIZES[size]}>{value}</FitText>
        </Text>
        {icon && <Icon of={icon} size={15} color={color ?? 'muted'} />}
      </Row>
      <Text note size={13} lines={2} height={1.35}>
        {label}
      </Text>
    </>
  );
  return (
    <div className="desk-figure">
      {onPress ? (
        <Pressable onPress={onPress} padding={[8, 10]} radius={12}>
          {content}
        </Pressable>
      ) : (
        <div>{content}</div>
      )}
    </div>
  );
}
