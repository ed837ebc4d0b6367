/*
 * Renders a student's papers as one card, in the order given, with the number of papers in its
 * title and a sentence in place of the rows when there are none. Each row takes its percentage
 * once and uses it for both the printed figure and its colour. The colour rule is exported too, so
 * that it can be checked apart from the rendering.
 */
import { History, Zap } from 'lucide-react';
import { Fragment } from 'react';
import type { Color } from '../../kit/look/box';
import { Empty } from '../../kit/look/empty';
import { Icon } from '../../kit/look/icon';
import { Box, Card, Column, Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useIsWide } from '../../kit/look/wide';
import { bn } from '../../util/digits';
import { asFlag, asText, type JsonMap } from '../../util/parse';
import { levelOf, numberOf, pct } from '../../util/percent';
import { CardHead } from '../shared/card_head';

/** What the student has handed in last. */
export const AttemptsCard = ({ attempts }: { attempts: readonly JsonMap[] }) => (
  <Card gap={10} radius={16} data-key="student-attempts">
    <CardHead icon={History} color="teal" title={`সর্বশেষ খাতা (${bn(attempts.length)})`} />
    {attempts.length === 0 && <Empty small>এখনো কোনো খাতা জমা দেননি</Empty>}
    {attempts.map((attempt, at) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a paper is known by its place
      <Fragment key={at}>
        {at > 0 && <Divider />}
        <Attempt attempt={attempt} />
      </Fragment>
    ))}
  </Card>
);

function Attempt({ attempt }: { attempt: JsonMap }) {
  // Null stands for a paper without a usable percentage, and scoreColor relies on that to tell it
  // from a real 0, which is weak.
  const percent = numberOf(attempt.percent);
  // On a phone the title needs the room beside it.
  const isWide = useIsWide();
  // Built once because it has two possible places: under the marks on a narrow screen, at the end
  // of the row on a wide one. The two conditions below exclude each other, so it shows once.
  const submitted = <Text note>{asText(attempt.submitted_label)}</Text>;
  const { score, total_marks, correct, wrong } = attempt;
  return (
    <Row gap={10}>
      <Box width={46}>
        <Text weight={700} color={scoreColor(percent)}>
          {pct(percent)}
        </Text>
      </Box>
      <Column grow>
        <Text weight={600} lines={1}>
          {asText(attempt.title)}
        </Text>
        <Row gap={[0, 6]} wrap>
          <Text note>
            {`${bn(score)}/${bn(total_marks)} · সঠিক ${bn(correct)} · ভুল ${bn(wrong)}`}
          </Text>
          {asFlag(attempt.auto_submitted) && (
            <Row gap={2}>
              <Icon of={Zap} size={14} color="orange" />
              <Text size={13.5} color="orange">
                অটো
              </Text>
            </Row>
          )}
        </Row>
        {!isWide && submitted}
      </Column>
      {isWide && submitted}
    </Row>
  );
}

const COLORS = { good: 'teal', middling: 'gold', weak: 'error' } as const;

/**
 * Null has to be caught before levelOf, which only deals with numbers here. 70 gives teal, 69.9
 * and 40 give gold, and 39.99 gives error.
 */
export const scoreColor = (percent: number | null): Color =>
  percent === null ? 'muted' : COLORS[levelOf(percent)];
