/*
 * Draws one pressable row that opens AdminSeatsScreen on top of the current page; it loads nothing
 * and keeps no state, so the row looks the same whether or not seats are waiting, and the promise
 * of the push is dropped because nothing here follows the visit.
 */
import { Armchair, ChevronRight } from 'lucide-react';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { usePage } from '../../kit/page/page_context';
import { AdminSeatsScreen } from '../pages';

/** Leads to the seats that were paid for and that nobody has. */
export function GroupSeatsCard() {
  const page = usePage();
  return (
    <Pressable
      onPress={() => void page.push(<AdminSeatsScreen />)}
      background="surface"
      border="hairline"
      radius={14}
      padding={[12, 16]}
    >
      <Row gap={12}>
        <Icon of={Armchair} size={22} color="brand" />
        <Column grow gap={2}>
          <Text weight={700}>গ্রুপ আসন</Text>
          <Text note>টাকা এসেছে অথচ মানুষটা বসেনি — এমন আসন, আর ভুল নম্বর শোধরানো।</Text>
        </Column>
        <Icon of={ChevronRight} size={20} color="muted" />
      </Row>
    </Pressable>
  );
}
