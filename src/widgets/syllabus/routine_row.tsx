/*
 * Draws one exam of a routine as a row: a marker for running or upcoming, the title, the matching
 * time label, and whatever the caller adds below.
 */
import './routine_row.css';
import { BellRing, Podcast } from 'lucide-react';
import type { ReactNode } from 'react';
import { Row } from '../../kit/look/layout';
import { CardTitle } from '../../kit/look/pressable_card';
import { Text } from '../../kit/look/text';
import { asText, type JsonMap } from '../../util/parse';

/** An exam in a routine: what it is and when. */
export function RoutineRow({ exam, children }: { exam: JsonMap; children?: ReactNode }) {
  // Any state other than "RUNNING" counts as upcoming and reads its start label, also one that is
  // missing.
  const running = exam.state === 'RUNNING';
  const Icon = running ? Podcast : BellRing;
  // The attribute is left out by undefined; React would write false as the text "false", which a
  // bare attribute selector still matches.
  return (
    <div className="routine-row" data-running={running || undefined}>
      <Text size={12.5} weight={700} color={running ? 'teal' : 'deep-orange'}>
        <Row gap={6}>
          <Icon size={15} />
          {running ? 'চলছে' : 'আসন্ন'}
        </Row>
      </Text>
      <Text heading={3} level={2}>
        <CardTitle>{asText(exam.title)}</CardTitle>
      </Text>
      <Text note>
        {running ? `${asText(exam.closes_label)} পর্যন্ত` : `${asText(exam.starts_label)} এ শুরু`}
      </Text>
      {children}
    </div>
  );
}
