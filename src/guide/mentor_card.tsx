/*
 * Draws a mentor's quote, and below it a badge with the initials beside the role and batch. The
 * badge shares its class with the step numbers, but takes its background from the mentor's own
 * colour through groundColor.
 */
import './guide.css';
import { groundColor } from '../kit/look/box';
import { Card, Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import type { Mentor } from './road_map';

export const MentorCard = ({ mentor }: { mentor: Mentor }) => (
  <Card gap={12}>
    <Text size={15} height={1.6}>{`“${mentor.quote}`}</Text>
    <Row gap={12}>
      <span className="guide-badge" style={{ background: groundColor(mentor.color) }}>
        {mentor.initials}
      </span>
      <Column grow>
        <Text size={15} weight={700}>
          {mentor.role}
        </Text>
        <Text note>{mentor.batch}</Text>
      </Column>
    </Row>
  </Card>
);
