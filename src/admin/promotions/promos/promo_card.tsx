/*
 * Shows a promo with its thumbnail, placement, price and view counts, along with a switch and
 * buttons to edit or delete it. The card changes nothing by itself: the switch and both buttons
 * call the callbacks of the parent, and the switch shows the stored is_active. Thumb holds the
 * only state, which concerns a picture that failed to load.
 */
import './promo_card.css';
import { ImageOff, Pencil, Trash2, Type } from 'lucide-react';
import { useState } from 'react';
import { Api } from '../../../api/api';
import { Switch } from '../../../kit/fields/switch';
import { Button, IconButton } from '../../../kit/look/button';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { sentMoney } from '../../../util/money';
import { asFlag, asInt, asNum, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { PLACEMENTS, placementOf } from './placements';

interface Props {
  promo: RecordMap;
  onEdit: () => unknown;
  /**
   * Gets the wanted state, not the current one, and returns a promise, as does onDelete.
   */
  onSwitch: (on: boolean) => Promise<unknown>;
  onDelete: () => Promise<unknown>;
}

/** One promo: how it looks, where it is shown, and how many have seen it. */
export function PromoCard({ promo, onEdit, onSwitch, onDelete }: Props) {
  // Trimming serves the test alone: a title of blanks gets the placeholder, any other is shown as
  // stored. The result also names the switch for screen readers, so it must not be empty.
  const title = asText(promo.title).trim() ? asText(promo.title) : '(শিরোনাম নেই)';
  // placementOf turns any unknown value into 'popup', so this lookup can't miss. The price further
  // down is tested against null and not for truth, so a price of 0 is still shown.
  const { chip, color } = PLACEMENTS[placementOf(promo.placement)];
  return (
    <Card padding={[12, 12, 4, 12]} gap={8} data-key={`promo-${promo.id}`}>
      <Row gap={12} align="start">
        <Thumb promo={promo} />
        <Column grow gap={4}>
          <Text heading={3} lines={1}>
            {title}
          </Text>
          <Text note lines={2}>
            {asText(promo.body).trim() ? asText(promo.body) : '—'}
          </Text>
          <Row gap={8} wrap>
            <Pill color={color} border={color} size={12}>
              {chip}
            </Pill>
            {asNum(promo.price) !== null && (
              <Text weight={700} color="green">
                {sentMoney(promo.price)}
              </Text>
            )}
          </Row>
        </Column>
        <Switch aria-label={`চালু: ${title}`} on={asFlag(promo.is_active)} onChange={onSwitch} />
      </Row>
      <Text note>{figuresOf(promo)}</Text>
      <Row justify="between">
        <Button kind="text" small fit icon={<Pencil size={18} />} onPress={onEdit}>
          সম্পাদনা
        </Button>
        <IconButton icon={<Trash2 size={20} />} label="মুছে দিন" color="red" onPress={onDelete} />
      </Row>
    </Card>
  );
}

/**
 * Joins views, taps and the repeat interval into one line.
 */
function figuresOf({ view_count, click_count, repeat_hours }: JsonMap): string {
  // Zero hours means that the promo comes up every time, so it gets its own wording; 24 reads as
  // once every 24 hours.
  const repeat = asInt(repeat_hours) === 0 ? 'প্রতিবার' : `প্রতি ${asText(repeat_hours)} ঘণ্টায়`;
  // A missing count is shown as 0, so the sentence has no gap.
  const seen = `দেখা হয়েছে ${asText(view_count ?? 0)} বার`;
  return [seen, `ট্যাপ ${asText(click_count ?? 0)}`, repeat].join(' • ');
}

/**
 * Shows the picture, a text icon for a promo without one, or a broken-image icon after a failed
 * load. The three conditions exclude one another.
 */
function Thumb({ promo }: { promo: RecordMap }) {
  // Holds the address that failed rather than a plain yes or no. When a new version gives another
  // address, the two no longer match and the new picture is tried without any reset.
  const [lost, setLost] = useState<string | null>(null);
  // The version is part of the request for the address, so a replaced picture isn't bound to the
  // address of the old one.
  const address = asFlag(promo.has_image)
    ? Api.I.promoImageUrl(promo.id, asText(promo.version))
    : null;
  return (
    <span className="promo-thumb">
      {address === null && <Type size={24} />}
      {address !== null && address === lost && <ImageOff size={24} />}
      {address !== null && address !== lost && (
        <img src={address} alt="" loading="lazy" onError={() => setLost(address)} />
      )}
    </span>
  );
}
