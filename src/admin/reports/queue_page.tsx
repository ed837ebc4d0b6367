import type { ReactNode } from 'react';
import { Chips } from '../../kit/fields/chips';
import type { Color } from '../../kit/look/box';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { Loaded, type Loading } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { Renewing } from '../../kit/page/renewing';
import { asText, type JsonMap } from '../../util/parse';

interface Props {
  of: Loading<JsonMap>;
  /** The words after the reply's "total". */
  counted: string;
  /** How many of them wait for somebody. Nothing is shown for 0. */
  waiting?: { count: number; label: string; color: Color };
  filters: readonly { value: string; label: string }[];
  filter: string;
  setFilter: (filter: string) => void;
  children: (reply: JsonMap) => ReactNode;
}

/** One queue of the reports page: how much there is, filters, and the rows of the chosen one. */
export function QueuePage(props: Props) {
  const { of, waiting } = props;
  const total = of.state.is === 'loaded' && asText(of.state.value.total ?? 0);
  return (
    <Page embedded fill onPull={of.pull} head={<Renewing of={of} />}>
      <ResponsiveCenter maxWidth={760} padding={16} grow>
        <Column gap={10} padding={[0, 0, 14, 0]}>
          <Row gap={10}>
            {/* The line is there from the start, so that nothing below it moves when the count comes. */}
            <Text weight={700} grow>
              {total ? `${total} ${props.counted}` : '\u00a0'}
            </Text>
            {waiting && waiting.count > 0 && (
              <Pill solid color={waiting.color}>{`${waiting.count} ${waiting.label}`}</Pill>
            )}
          </Row>
          <Chips
            label="কোনগুলো দেখাবে"
            choices={props.filters}
            value={props.filter}
            onChange={of.choosing(props.filter, props.setFilter)}
          />
        </Column>
        <Loaded of={of}>{props.children}</Loaded>
      </ResponsiveCenter>
    </Page>
  );
}
