import {
  ChartNoAxesColumn,
  CircleCheckBig,
  Hourglass,
  Inbox,
  type LucideIcon,
  Megaphone,
  RotateCcw,
  Trophy,
} from 'lucide-react';
import type { Colour } from '../../kit/look/box';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asNum, asText, type JsonMap } from '../../util/parse';
import { markText } from '../../widgets/scripts/script_lines';

/** How many scripts there are, and what has come of them. */
export function ScriptFigures({ of }: { of: JsonMap }) {
  const count = (key: string) => asText(of[key]) || '0';
  const mark = (key: string) =>
    of[key] == null ? '—' : `${markText(of[key])}/${markText(of.full)}`;
  const has = (key: string) => (asNum(of[key]) ?? 0) !== 0;
  return (
    <Row gap={8} wrap align="stretch">
      <Stat icon={Inbox} label="জমা" value={count('total')} />
      <Stat icon={CircleCheckBig} label="দেখা শেষ" value={count('checked')} color="green" />
      <Stat icon={Hourglass} label="বাকি" value={count('pending')} color="orange" />
      {has('returned') && <Stat icon={RotateCcw} label="ফেরত" value={count('returned')} />}
      <Stat icon={ChartNoAxesColumn} label="গড় নম্বর" value={mark('avg')} />
      <Stat icon={Trophy} label="সর্বোচ্চ" value={mark('max')} />
      {has('published') && <Stat icon={Megaphone} label="ফল প্রকাশিত" value={count('published')} />}
    </Row>
  );
}

function Stat(props: { label: string; value: string; icon: LucideIcon; color?: Colour }) {
  const { color = 'primary' } = props;
  return (
    <Row background="surface" border="hairline" radius={12} padding={[8, 12]} gap={8}>
      <Icon of={props.icon} size={18} color={color} />
      <Column>
        <Text weight={700} color={color}>
          {props.value}
        </Text>
        <Text note>{props.label}</Text>
      </Column>
    </Row>
  );
}
