import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bnMoney } from '../../util/money';
import { asInt, type JsonMap } from '../../util/parse';

/** What a course costs, beside what it cost when that was more. */
export function CoursePrice({ course }: { course: JsonMap }) {
  const price = asInt(course.price) ?? 0;
  const former = asInt(course.compare_price) ?? 0;
  return (
    <Row gap={8} align="baseline">
      <Text size={15} weight={700}>
        {bnMoney(price)}
      </Text>
      {former > price && (
        <Text size={13} strike>
          {bnMoney(former)}
        </Text>
      )}
    </Row>
  );
}
