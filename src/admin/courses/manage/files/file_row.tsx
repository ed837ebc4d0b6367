/*
 * Draws one course file as a card that can be tapped, with a visibility switch and a menu at its
 * end. The row keeps no state: what it shows is worked out from the record on each render, and
 * every gesture is handed to `actions` along with that same record. `fileLine` supplies the small
 * line under the title.
 */
import { Copy, EllipsisVertical, FolderInput, Pencil, Trash2 } from 'lucide-react';
import { Switch } from '../../../../kit/fields/switch';
import { MenuButton } from '../../../../kit/layers/menu';
import { Icon } from '../../../../kit/look/icon';
import { Column, Row } from '../../../../kit/look/layout';
import { CardTitle, PressableCard } from '../../../../kit/look/pressable_card';
import { Text } from '../../../../kit/look/text';
import { bn } from '../../../../util/digits';
import { asInt, asText, type JsonMap, type RecordMap } from '../../../../util/parse';
import { fileKind } from '../../../../widgets/file_kind';
import { sizeLabel } from '../../../../widgets/pdf/file_size';
import type { FileActions } from './file_actions';

/**
 * Each `value` is also the name of a function in `FileActions`, since the row calls
 * `actions[action](file)` with the chosen one. `as const` keeps the values as literals, so the
 * compiler checks that every entry has its function.
 */
const ACTIONS = [
  { value: 'edit', label: 'নাম বদলান', icon: <Pencil size={18} /> },
  { value: 'move', label: 'অন্য ফোল্ডারে সরান', icon: <FolderInput size={18} /> },
  { value: 'copy', label: 'অন্য ফোল্ডারে কপি', icon: <Copy size={18} /> },
  { value: 'remove', label: 'মুছে দিন', icon: <Trash2 size={18} />, color: 'red' },
] as const;

/** A link's address; of a file what it is, and how large. */
export function fileLine(file: JsonMap): string {
  if (file.kind === 'link') return asText(file.url);
  // A size that can't be read counts as 0, and below 1 no size is shown. A visible PDF without a
  // size gives just "PDF", because `false` parts are filtered out before the join.
  const size = asInt(file.size_kb) ?? 0;
  return [
    asText(file.kind).toUpperCase(),
    size >= 1 && bn(sizeLabel(size)),
    file.is_visible === false && 'লুকানো',
  ]
    .filter(Boolean)
    .join(' • ');
}

/** One file of a course. A tap opens it as students do. */
export function FileRow({ file, actions }: { file: RecordMap; actions: FileActions }) {
  const { icon, color } = fileKind(file);
  // Only an explicit `false` hides a file; a record without the field counts as shown.
  const isShown = file.is_visible !== false;
  const title = asText(file.title);
  return (
    <PressableCard
      onPress={() => actions.open(file)}
      background="surface"
      border="hairline"
      radius={12}
      padding={[6, 4, 6, 12]}
      data-key={`material-${file.id}`}
    >
      <Row gap={10}>
        <Icon of={icon} size={22} color={color} />
        <Column grow gap={2}>
          <Text size={14.5} weight={700} lines={1}>
            <CardTitle>{title}</CardTitle>
          </Text>
          <Text note lines={1} color={isShown ? 'muted' : 'green'}>
            {fileLine(file)}
          </Text>
        </Column>
        <Switch
          aria-label={`${title}: শিক্ষার্থী দেখতে পাবে`}
          on={isShown}
          onChange={(visible) => actions.show(file, visible)}
        />
        <MenuButton
          icon={<EllipsisVertical size={20} />}
          label="আরও"
          entries={ACTIONS}
          onChoose={(action) => actions[action](file)}
        />
      </Row>
    </PressableCard>
  );
}
