import { CircleCheck } from 'lucide-react';
import type { Color } from '../../kit/look/box';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** What a plan offers, each line with its check mark. */
export function FeatureList(props: { lines: string[]; color?: Color; fontSize: number }) {
  const { lines, color = 'teal', fontSize } = props;
  return (
    <Column gap={6}>
      {lines.map((line, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a line is known by its place
        <Row key={at} gap={8} align="start">
          <Icon of={CircleCheck} size={fontSize + 4} color={color} />
          <Text size={fontSize} color="muted" height={1.5} grow>
            {line}
          </Text>
        </Row>
      ))}
    </Column>
  );
}
