/*
 * Offers the channels in `CHANNELS` as radio rows, each with its price from the preview and a note
 * that depends on the gateway's state. The choice itself belongs to the caller. A chosen channel
 * that isn't ready is shown as no choice but not changed: with `sms` chosen and only WhatsApp
 * enabled, no row is marked until `onChange` brings another.
 */
import { RadioGroup, RadioRow } from '../../../kit/fields/radio';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { amountIn, exactBnMoney } from '../../../util/money';
import type { JsonMap } from '../../../util/parse';
import { Tag } from '../../shared/tag';
import { CHANNELS, type ChannelKind, costIn, isReady } from './channels';
import type { Channel } from './composer';

interface Props {
  channel: Channel;
  preview: JsonMap;
  gateway: JsonMap;
  onChange: (channel: Channel) => void;
}

/**
 * Chooses the channel that a campaign goes out by, each with its price. A channel that is switched off never
 * shows as chosen.
 */
export const ChannelPicker = ({ channel, preview, gateway, onChange }: Props) => (
  <Column gap={8}>
    <Text heading={3}>কোন পথে পাঠাব?</Text>
    <RadioGroup
      label="কোন পথে পাঠাব?"
      gap={8}
      value={isReady(channel, gateway) ? channel : null}
      onChange={(next) => next && onChange(next)}
    >
      {CHANNELS.map((kind) => (
        <RadioRow
          key={kind.value}
          framed
          value={kind.value}
          disabled={!kind.isReady(gateway)}
          label={
            <Row gap={8} wrap>
              {kind.title}
              {kind.tag && <Tag color="green">{kind.tag}</Tag>}
            </Row>
          }
          note={kind.isReady(gateway) ? kind.text : kind.closed}
          trailing={<Cost of={kind} preview={preview} />}
        />
      ))}
    </RadioGroup>
  </Column>
);

function Cost({ of, preview }: { of: ChannelKind; preview: JsonMap }) {
  // A price that can't be read as an amount counts as 0 for the colour alone, so it turns green;
  // the text still gets the raw value.
  const cost = costIn(preview, of.cost);
  return (
    <Column align="end">
      {of.isMost && <Text note>সর্বোচ্চ</Text>}
      <Text size={15} weight={800} color={(amountIn(cost) ?? 0) > 0 ? 'brand' : 'green'} whole>
        {exactBnMoney(cost)}
      </Text>
    </Column>
  );
}
