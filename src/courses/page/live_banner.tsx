/*
 * Tells in one banner whether an exam is running, one is still to come, or neither. Icon, colours
 * and text are chosen together as one tuple, so they cannot drift apart between the states.
 */
import { Archive, BellRing, type LucideIcon, Podcast } from 'lucide-react';
import type { Color } from '../../kit/look/box';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';

/** Whether there is an exam to take now, and else when the next one is. */
export function LiveBanner({ liveCount, next }: { liveCount: number; next?: JsonMap }) {
  // Running exams win over the next one: with liveCount 2 and a next exam, the banner speaks of
  // the 2 alone. The start of the next exam appears only when liveCount is 0.
  const [icon, color, background, line]: [LucideIcon, Color, Color, string] =
    liveCount >= 1
      ? [Podcast, 'teal', 'teal-wash', `এখন ${bn(liveCount)}টি লাইভ পরীক্ষা চলছে — নিচে অংশ নিন।`]
      : next
        ? [BellRing, 'deep-orange', 'orange-wash', 'আজ লাইভ পরীক্ষা নেই — পরের পরীক্ষা:']
        : [Archive, 'deep-gold', 'gold-wash', 'এখন কোনো লাইভ পরীক্ষা নেই — আর্কাইভ থেকে অনুশীলন করুন।'];
  return (
    <Row gap={12} padding={[12, 14]} background={background} radius={12}>
      <Icon of={icon} size={22} color={color} />
      <Column grow gap={2}>
        <Text size={14} height={1.5} color={color}>
          {line}
        </Text>
        {liveCount < 1 && next && (
          <Text size={14} height={1.5} weight={700} color={color}>
            {startOf(next)}
          </Text>
        )}
      </Column>
    </Row>
  );
}

function startOf({ starts_label, countdown }: JsonMap): string {
  const start = asText(starts_label);
  // The loose comparison covers undefined as well as null; the start label then stands alone,
  // without the bullet.
  return countdown == null ? start : `${start} • শুরু হতে ${asText(countdown)}`;
}
