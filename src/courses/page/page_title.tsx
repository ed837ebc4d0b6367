/*
 * Heads the page of a course or package with its title, price badge and a line from the caller,
 * and adds a chip once it is unlocked.
 */
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asFlag, asText } from '../../util/parse';
import { CourseChip } from '../../widgets/plans/course_chip';
import { PriceBadge } from '../../widgets/plans/price_badge';
import type { CourseDetail } from './course_detail';

/** What the course is called, what it costs, and whether it is the person's. */
export function PageTitle(props: {
  detail: CourseDetail;
  line: string;
  /**
   * Passed by the package page only; for a course, the buy card shows the former price.
   */
  comparePrice?: number | null;
}) {
  const { course, unlocked, price } = props.detail;
  return (
    <Column gap={8}>
      <Text heading={1} level={2}>
        {asText(course.title)}
      </Text>
      <Row gap={10}>
        <PriceBadge free={asFlag(course.is_free)} price={price} comparePrice={props.comparePrice} />
        <Text note height={1.5} grow>
          {props.line}
        </Text>
        {unlocked && <CourseChip state={asFlag(course.on_group_seat) ? 'group' : 'open'} />}
      </Row>
    </Column>
  );
}
