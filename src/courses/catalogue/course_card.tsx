/*
 * Draws one course as a card that can be pressed, with a buying section at its foot for a course
 * that is neither unlocked nor free. Whether a payment is waiting is asked once in the card and
 * handed down, so the chip and the buying section agree with each other. The badge text is worked
 * out separately, and an empty one leaves its row out.
 */
import { FileText, FolderHeart, Hourglass, ShoppingCart } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { CardTitle, PressableCard } from '../../kit/look/pressable_card';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { CourseDetailScreen } from '../../pages';
import { bn } from '../../util/digits';
import { spacedBnMoney } from '../../util/money';
import { asFlag, asInt, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { buyCourse } from '../../widgets/plans/buy_sheet';
import { CourseChip } from '../../widgets/plans/course_chip';
import { courseSize } from '../../widgets/plans/course_size';
import { usePaymentWaiting } from '../../widgets/plans/payments_on_the_way';
import { PriceBadge } from '../../widgets/plans/price_badge';

/** A course in the catalogue. A tap opens its page. */
export function CourseCard({ course }: { course: RecordMap }) {
  const page = usePage();
  const unlocked = asFlag(course.unlocked);
  // A hook, so it has to run on every render, even for an unlocked course where its answer changes
  // nothing: the chip tests unlocked before pending, and the offer is not drawn at all.
  const pending = usePaymentWaiting(course);
  const badge = badgeOf(course);
  // Trimmed so that a description of nothing but spaces counts as empty and leaves no blank lines
  // in the card.
  const description = asText(course.description).trim();
  return (
    <PressableCard
      onPress={() => void page.push(<CourseDetailScreen id={course.id} />)}
      padding={14}
      background="surface"
      border="hairline"
      radius={14}
    >
      <Column gap={10}>
        <Row gap={10} align="start">
          <Icon of={FolderHeart} size={24} color="primary" />
          <Text grow heading={3}>
            <CardTitle>{asText(course.title)}</CardTitle>
          </Text>
          <PriceBadge
            free={asFlag(course.is_free)}
            price={asInt(course.price) ?? 0}
            comparePrice={asInt(course.compare_price)}
          />
        </Row>
        {badge && (
          <Row>
            <Pill solid color="orange">
              {badge}
            </Pill>
          </Row>
        )}
        {description && (
          <Text size={14} color="muted" height={1.55} lines={2}>
            {description}
          </Text>
        )}
        <Row gap={6}>
          <Icon of={FileText} size={16} color="muted" />
          <Column grow>
            <Text note lines={1}>
              {courseSize(course)}
            </Text>
          </Column>
          <CourseChip state={unlocked ? 'open' : pending ? 'pending' : 'sale'} />
        </Row>
        {!unlocked && !asFlag(course.is_free) && <Offer course={course} pending={pending} />}
      </Column>
    </PressableCard>
  );
}

/**
 * Drawn only for a locked course with a price to pay, as the card checks both before it gets here.
 * It shows either the waiting notice or the button, not both.
 */
function Offer({ course, pending }: { course: RecordMap; pending: boolean }) {
  const page = usePage();
  // While a request waits for approval the notice takes the button's place, so the course can't be
  // bought a second time from this card.
  if (pending) {
    return (
      <Row gap={8} align="start" padding={12} radius={12} background="gold-wash" border="gold-line">
        <Icon of={Hourglass} size={18} color="deep-gold" />
        <Text size={14} color="deep-gold" grow>
          কেনার অনুরোধ অপেক্ষমাণ — অ্যাডমিন অনুমোদন করলেই খুলে যাবে।
        </Text>
      </Row>
    );
  }
  // A price that can't be read is shown as 0, the same fallback that the price badge on the card
  // uses.
  return (
    <Button kind="brand" icon={<ShoppingCart size={18} />} onPress={() => buyCourse(page, course)}>
      {`${spacedBnMoney(asInt(course.price) ?? 0)} — কোর্সটি কিনুন`}
    </Button>
  );
}

/** The words on a course's badge: the administrators' own, or how much is off for who may still buy. */
function badgeOf(course: JsonMap): string {
  // Text written for the course wins over the discount, and it shows for an unlocked course too. A
  // badge of spaces alone falls through to the discount.
  const badge = asText(course.badge);
  if (badge.trim()) return badge;
  const discount = asInt(course.discount_percent) ?? 0;
  // A discount of 20 on a locked course gives the 20% badge; 0, a negative or a missing one gives
  // an empty string, and so does any discount once the course is unlocked.
  return discount >= 1 && !asFlag(course.unlocked) ? `${bn(discount)}% ছাড়` : '';
}
