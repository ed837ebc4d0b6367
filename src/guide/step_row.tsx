/*
 * Draws a step as a numbered badge beside a card with its texts and button. The row knows nothing
 * of pages or locks: a press goes back to GuideScreen through onGo.
 */
import './guide.css';
import { ArrowRight } from 'lucide-react';
import { Button } from '../kit/look/button';
import { Box, Card, Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import type { Step } from './road_map';

interface Props {
  step: Step;
  last: boolean;
  onGo: () => void;
}

/** One step of the way. A line joins its number to the next one's. */
export function StepRow({ step, last, onGo }: Props) {
  // The undefined leaves the attribute out on all rows but the last. React would write a plain
  // false as data-last="false", which a CSS selector for [data-last] matches too.
  return (
    <div className="guide-step" data-last={last || undefined}>
      <div className="guide-way">
        <span className="guide-badge">{step.number}</span>
      </div>
      <Card grow gap={4}>
        <Text size={12.5} weight={700} color="deep-gold" spacing={0.4}>
          {step.tag}
        </Text>
        <Text heading={3}>{step.title}</Text>
        <Text size={14.5} color="muted" height={1.55}>
          {step.body}
        </Text>
        <Column align="start">
          <Box margin={[8, 0, 0, 0]}>
            <Button kind="brand" fit small icon={<ArrowRight size={18} />} onPress={onGo}>
              {step.action}
            </Button>
          </Box>
        </Column>
      </Card>
    </div>
  );
}
