/*
 * Draws a course as a pressable row in one of two forms, and the presence of onBuy decides which.
 * Without it the row shows the course's size and an arrow; with it, the price and a buy button, or
 * a waiting label in the button's place while a payment is on its way. Presses hand the course to
 * the caller's functions, so one pair of them can serve a whole list.
 */
import { ChevronRight, FolderHeart } from 'lucide-react';
import { Button, Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { IconSquare } from '../../kit/look/icon_square';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asText, type RecordMap } from '../../util/parse';
import { courseSize } from '../../widgets/plans/course_size';
import { usePaymentWaiting } from '../../widgets/plans/payments_on_the_way';
import { CoursePrice } from './course_price';

interface Props {
  course: RecordMap;
  onOpen: (course: RecordMap) => void;
  /** For one that is on sale. */
  onBuy?: (course: RecordMap) => Promise<void>;
}

/** A course in a line or two. */
export function CourseRow({ course, onOpen, onBuy }: Props) {
  // Asked for every row, even one without onBuy, because a hook can't stand behind a condition.
  // The order of the cases below matters: a missing onBuy is tested first, so such a row keeps its
  // arrow even when this is true.
  const isWaiting = usePaymentWaiting(course);
  return (
    <Pressable
      onPress={() => onOpen(course)}
      padding={[8, 12]}
      background="surface"
      border="hairline"
      radius={14}
    >
      <Row gap={12}>
        <IconSquare icon={FolderHeart} color={onBuy ? 'orange' : 'teal'} />
        <Column grow gap={2}>
          <Text size={14.5} weight={600} height={1.4} lines={2}>
            {asText(course.title)}
          </Text>
          {onBuy ? (
            <CoursePrice course={course} />
          ) : (
            <Text note lines={1}>
              {courseSize(course)}
            </Text>
          )}
        </Column>
        {!onBuy ? (
          <Icon of={ChevronRight} size={20} color="muted" />
        ) : isWaiting ? (
          <Text size={13} weight={600} color="deep-gold" whole>
            অপেক্ষমাণ
          </Text>
        ) : (
          <Button small fit fill="orange" onPress={() => onBuy(course)}>
            কিনুন
          </Button>
        )}
      </Row>
    </Pressable>
  );
}
