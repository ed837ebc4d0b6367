/*
 * Tells someone who owns the course, or whose payment is being checked, that no more money is
 * needed. It keeps no state: the main button closes the sheet, and the quieter one below calls
 * onMore, on which CourseBuyForm swaps in the payment form.
 */
import { CircleCheck, Hourglass } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Box, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asFlag, asText, type RecordMap } from '../../util/parse';

/** For who has a course, or waits for it: nobody is to pay twice without wanting to. */
export function PaidAlready(props: { course: RecordMap; onClose: () => void; onMore: () => void }) {
  const { course } = props;
  // Owning comes before waiting: an unlocked course with another payment under way still shows as
  // owned. Whatever is not unlocked is described as waiting, so the caller must show this for one
  // of those two cases.
  const isOwned = asFlag(course.unlocked);
  const color = isOwned ? 'teal' : 'deep-gold';
  return (
    <Box padding={[4, 16, 20, 16]}>
      <Column gap={14}>
        <Column gap={2}>
          <Text heading={2}>{isOwned ? 'কোর্সটি আপনার আছে' : 'আপনার পেমেন্ট যাচাই হচ্ছে'}</Text>
          <Text note>{asText(course.title)}</Text>
        </Column>
        <Row
          gap={10}
          align="start"
          padding={14}
          radius={14}
          background={isOwned ? 'teal-wash' : 'gold-wash'}
          border={isOwned ? 'teal' : 'gold-line'}
        >
          <Icon of={isOwned ? CircleCheck : Hourglass} size={20} color={color} />
          <Text size={14} height={1.55} color={color} grow>
            {isOwned
              ? 'কোর্সটি খুলে গেছে — আবার টাকা পাঠাতে হবে না।'
              : 'এই কোর্সের জন্য একটি পেমেন্ট আগেই পাঠিয়েছেন। অ্যাডমিন অনুমোদন করলেই কোর্সটি খুলে যাবে — আবার টাকা পাঠাতে হবে না।'}
          </Text>
        </Row>
        <Button kind="brand" onPress={props.onClose}>
          ঠিক আছে
        </Button>
        <Row justify="center">
          <Button kind="text" onPress={props.onMore}>
            আরেকটি পেমেন্ট করব
          </Button>
        </Row>
      </Column>
    </Box>
  );
}
