import { type ReactNode, useEffect, useRef } from 'react';
import type { Color } from '../../../kit/look/box';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asList, asText, type JsonMap } from '../../../util/parse';

interface Props {
  /** The backend's reply. Each new one is scrolled into view. */
  of: JsonMap;
  fill?: Color;
  'data-key'?: string;
  children: ReactNode;
}

/** The result of adding many questions, below the button that was pressed. */
export function ImportResult({ of: reply, fill = 'teal-wash', children, ...props }: Props) {
  const box = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: brought into view anew with every reply
  useEffect(() => {
    // In newer browsers this returns a promise, which an effect must not return.
    void box.current?.scrollIntoView({ block: 'nearest' });
  }, [reply]);
  return (
    <div ref={box}>
      <Column background={fill} radius={12} padding={14} gap={4} data-key={props['data-key']}>
        {children}
      </Column>
    </div>
  );
}

/** The questions that could not be added, with the reasons. */
export const ImportErrors = ({ of: { errors } }: { of: JsonMap }) =>
  asList(errors).map((error, at) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: two of them may read alike, and none moves
    <Text key={at} size={13} color="error">
      • {asText(error)}
    </Text>
  ));

/** How many questions are new, and how many could not be read. */
export const ResultLine = ({ of: { created, skipped } }: { of: JsonMap }) => (
  <Text weight={700}>{`✅ যোগ হয়েছে: ${asText(created)}  •  বাদ: ${asText(skipped)}`}</Text>
);
