import { GraduationCap } from 'lucide-react';
import { Pressable } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { asInt, asText, type RecordMap } from '../../util/parse';
import { isOnSale } from '../../widgets/plans/plan_groups';
import { CoursePrice } from './course_price';
import { openCourse } from './courses';

/** Courses that the administrators have put forward, or that cost less than before. */
export const offersOf = (courses: RecordMap[]): RecordMap[] =>
  courses
    .filter(isOnSale)
    .filter(
      ({ badge, compare_price, price }) =>
        asText(badge).trim() || (asInt(compare_price) ?? 0) > (asInt(price) ?? 0),
    )
    .slice(0, 3);

/** One of them among the slides at the top. */
export function OfferSlide({ course }: { course: RecordMap }) {
  const page = usePage();
  const badge = asText(course.badge).trim();
  return (
    <Pressable onPress={() => openCourse(page, course)} radius={14}>
      <div className="promo-slide">
        <GraduationCap className="offer-mark" />
        <div>
          {badge && <small>{badge}</small>}
          <Text size={17} weight={700} lines={1} height={1.45}>
            {asText(course.title)}
          </Text>
          <Row gap={10}>
            <CoursePrice course={course} />
            <b>কোর্সটি দেখুন</b>
          </Row>
        </div>
      </div>
    </Pressable>
  );
}

/** One of each in turn, as long as there are both. */
export const inTurns = <T,>(some: readonly T[], others: readonly T[]): T[] =>
  Array.from({ length: Math.max(some.length, others.length) }, (_, at) => [
    ...some.slice(at, at + 1),
    ...others.slice(at, at + 1),
  ]).flat();
