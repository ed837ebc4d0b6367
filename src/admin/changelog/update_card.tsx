/*
 * Draws one version as a card, with its number, date and tags in the upper row and a row for each
 * change below. The two flags come from the caller and work independently: fresh adds a tag, while
 * newest changes the border.
 */
import type { Color } from '../../kit/look/box';
import { Box, Card, Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { Tag } from '../shared/tag';
import type { AdminUpdate, UpdateKind } from '../shared/updates/updates';

/**
 * The Record type demands an entry for each UpdateKind, so a kind added there doesn't compile
 * until it has a label and a color here.
 */
const KINDS: Record<UpdateKind, { label: string; color: Color }> = {
  added: { label: 'যোগ', color: 'brand' },
  changed: { label: 'বদল', color: 'deep-gold' },
  fixed: { label: 'সারানো', color: 'blue' },
};

/** One version: when it came, where it runs, and what is new in it. */
export function UpdateCard(props: { update: AdminUpdate; fresh: boolean; newest: boolean }) {
  const { version, date, app, items } = props.update;
  // The text of a change is also the React key of its row, so two changes of one version must not
  // read the same.
  return (
    <Card
      gap={12}
      radius={12}
      border={props.newest ? 'brand' : 'hairline'}
      data-key={`admin-update-${version}`}
    >
      <Row gap={8} wrap>
        <Pill background="nav" color="gold" border="gold-line">
          <Text inline mono size={12.5} weight={800}>{`v${version}`}</Text>
        </Pill>
        <Text inline size={13.5}>
          {date}
        </Text>
        {app ? <Tag color="teal">ওয়েব + অ্যাপ</Tag> : <Tag color="grey">শুধু ওয়েবে</Tag>}
        {props.fresh && (
          <Tag color="orange" data-key="admin-update-fresh">
            নতুন এসেছে
          </Tag>
        )}
      </Row>
      <Column gap={8}>
        {items.map(({ kind, text }) => (
          <Row key={text} gap={8} align="start">
            <Box minWidth={58}>
              <Tag color={KINDS[kind].color}>{KINDS[kind].label}</Tag>
            </Box>
            <Text grow size={14.5}>
              {text}
            </Text>
          </Row>
        ))}
      </Column>
    </Card>
  );
}
