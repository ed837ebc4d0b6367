/*
 * Draws a plan as a card with its name, price and length, beside an edit and a delete button. It
 * keeps no state and sends no request: both buttons hand over to the callbacks in the props, so
 * asking for confirmation and saving are up to the caller. The tag and the muted note come from
 * two separate flags, so a plan can show both at once.
 */
import { Pencil, Tag, Trash2 } from 'lucide-react';
import { IconButton } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { sentMoney } from '../../util/money';
import { asFlag, asText, type JsonMap } from '../../util/parse';

/** One plan: what it costs, for how long, and whether it is sold now. */
export function PlanCard(props: { plan: JsonMap; onEdit: () => unknown; onDelete: () => unknown }) {
  const { plan } = props;
  // The name is held to one line while the inactive note is set `whole`. Price and length share
  // the muted line below, joined by a bullet.
  return (
    <Card padding={[8, 4, 8, 16]}>
      <Row gap={4}>
        <Column grow gap={2}>
          <Row gap={6}>
            <Text size={15} weight={600} lines={1}>
              {asText(plan.name)}
            </Text>
            {asFlag(plan.is_offer) && <Icon of={Tag} size={14} color="offer" />}
            {!asFlag(plan.is_active) && (
              <Text size={12} color="muted" whole>
                (নিষ্ক্রিয়)
              </Text>
            )}
          </Row>
          <Text color="muted">{`${sentMoney(plan.price)} • ${asText(plan.duration_days)} দিন`}</Text>
        </Column>
        <IconButton icon={<Pencil size={20} />} label="সম্পাদনা" onPress={props.onEdit} />
        <IconButton icon={<Trash2 size={20} />} label="মুছুন" color="red" onPress={props.onDelete} />
      </Row>
    </Card>
  );
}
