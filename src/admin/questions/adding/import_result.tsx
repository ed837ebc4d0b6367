import { type ReactNode, useEffect, useRef } from 'react';
import type { Colour } from '../../../kit/look/box';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asList, asText, type JsonMap } from '../../../util/parse';

interface Props {
  /** The reply, whose problems are listed below. */
  of: JsonMap;
  fill?: Colour;
  'data-key'?: string;
  children: ReactNode;
}

/** What has come of many questions. It stands below the button that was pressed, and comes into view. */
export function ImportResult({ of: reply, fill = 'teal-wash', children, ...props }: Props) {
  const box = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: brought into view anew with every reply
  useEffect(() => {
    // Newer browsers answer a promise, which is nothing to give to React.
    void box.current?.scrollIntoView({ block: 'nearest' });
  }, [reply]);
  return (
    <div ref={box}>
      <Column background={fill} radius={12} padding={14} gap={4} data-key={props['data-key']}>
        {children}
        {asList(reply.errors).map((error, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: two of them may read alike, and none moves
          <Text key={at} size={13} color="error">
            • {asText(error)}
          </Text>
        ))}
      </Column>
    </div>
  );
}
