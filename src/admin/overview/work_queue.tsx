/*
 * Turns the overview's reply into a card of rows that can be pressed. openWork decides what waits,
 * in which order and with which note; this code drops the rows whose page the administrator
 * doesn't have and gives each of the others a way to its page. The counts therefore come from the
 * reply alone.
 */
import { ChevronRight, ClipboardList } from 'lucide-react';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import type { JsonMap } from '../../util/parse';
import { useConsole } from '../console_context';
import { CardHead } from '../shared/card_head';
import { CountDot } from '../shared/count_dot';
import { type OpenWork, openWork } from './open_work';

/** Lists the work that waits, each with the way to its page. Nothing is shown where none waits. */
export function WorkQueue({ reply }: { reply: JsonMap }) {
  const { has, go } = useConsole();
  // The filter keeps openWork's order. The page number can serve as the key below because openWork
  // gives one row at most for a page: new and open reports share page 14, but just one of the two
  // is made.
  const rows = openWork(reply).filter(({ page }) => has(page));
  if (rows.length === 0) return null;
  return (
    <Card border="orange" padding={[12, 14, 6, 14]} gap={4}>
      <CardHead small icon={ClipboardList} color="orange" title="কাজের সারি">
        <Text note>ট্যাপে ঐ পাতায়</Text>
      </CardHead>
      {rows.map((work) => (
        <WorkRow key={work.page} work={work} onOpen={() => go(work.page)} />
      ))}
    </Card>
  );
}

/**
 * An empty note is falsy, so the row then shows its label alone.
 */
const WorkRow = ({ work, onOpen }: { work: OpenWork; onOpen: () => void }) => (
  <Pressable onPress={onOpen} data-key={`work-${work.page}`}>
    <Row gap={10} minHeight={48}>
      <Icon of={work.icon} size={18} color={work.color} />
      <Column grow>
        <Text weight={600} lines={1}>
          {work.label}
        </Text>
        {work.note && (
          <Text note lines={1}>
            {work.note}
          </Text>
        )}
      </Column>
      <CountDot count={work.count} color={work.color} />
      <Icon of={ChevronRight} size={18} color="muted" />
    </Row>
  </Pressable>
);
