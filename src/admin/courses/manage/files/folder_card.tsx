/*
 * Shows a folder as a card whose head opens and closes the list of its files. The files come in
 * already picked out by the parent, and only the open state is kept here. Changes to the folder go
 * to `actions`, while those to its files go to `fileActions`, which each row gets unchanged.
 */
import { EllipsisVertical, FilePlus2, Folder, FolderOpen, Pencil, Trash2 } from 'lucide-react';
import { useState } from 'react';
import { Switch } from '../../../../kit/fields/switch';
import { MenuButton } from '../../../../kit/layers/menu';
import { Button } from '../../../../kit/look/button';
import { Empty } from '../../../../kit/look/empty';
import { Icon } from '../../../../kit/look/icon';
import { Card, Column, Row } from '../../../../kit/look/layout';
import { CardTitle, PressableCard } from '../../../../kit/look/pressable_card';
import { Text } from '../../../../kit/look/text';
import { LongList } from '../../../../kit/page/long_list';
import { bn } from '../../../../util/digits';
import { asText, type RecordMap } from '../../../../util/parse';
import { planPartLabel, planPartOf } from '../../record/course_record';
import type { FileActions } from './file_actions';
import { FileRow } from './file_row';
import type { FolderActions } from './folder_actions';

/**
 * The values must match the keys of `act` below, which the menu looks up by the chosen value.
 */
const ACTIONS = [
  { value: 'edit', label: 'নাম বদলান', icon: <Pencil size={18} /> },
  { value: 'add', label: 'এই ফোল্ডারে ফাইল', icon: <FilePlus2 size={18} /> },
  { value: 'remove', label: 'ফোল্ডার মুছুন', icon: <Trash2 size={18} />, color: 'red' },
] as const;

interface Props {
  folder: RecordMap;
  /**
   * Only the files of this folder; the count in the head is taken from this list.
   */
  files: readonly RecordMap[];
  actions: FolderActions;
  fileActions: FileActions;
}

/** A folder with the files in it. A tap on its head closes it. */
export function FolderCard({ folder, files, actions, fileActions }: Props) {
  // Each card starts open and forgets its state when it is unmounted. Closing removes the rows and
  // the add button from the tree instead of just hiding them.
  const [isOpen, setOpen] = useState(true);
  const isShown = folder.is_visible !== false;
  const name = asText(folder.name);
  // Empty for a folder that everyone may see; the line then names no audience.
  const part = planPartOf(folder);
  // Parts that are empty or `false` are dropped before the join. A hidden folder with 3 files, no
  // plan part and a description of blanks gives just the count and "লুকানো", with one dot between.
  const line = [
    `${bn(files.length)}টি ফাইল`,
    part && `শুধু ${planPartLabel(part)}`,
    asText(folder.description).trim(),
    !isShown && 'লুকানো',
  ];
  // Gives the menu one shape of call, without arguments, though the work lies in two places:
  // adding is an action on files, and is given this folder's id so that the new file starts out in
  // it. The button under the list uses the same `add`.
  const act = {
    edit: () => actions.edit(folder),
    add: () => fileActions.add(folder.id),
    remove: () => actions.remove(folder),
  };
  return (
    <Card gap={8} padding={[4, 4, 4, 4]} data-key={`folder-${folder.id}`}>
      <PressableCard onPress={() => setOpen(!isOpen)} padding={[4, 9, 4, 17]} radius={10}>
        <Row gap={10}>
          <Icon of={isOpen ? FolderOpen : Folder} size={22} color={isShown ? 'teal' : 'muted'} />
          <Column grow gap={2}>
            <Text heading={3} lines={1}>
              <CardTitle pressed={isOpen}>{name}</CardTitle>
            </Text>
            <Text note lines={1} color={isShown ? 'muted' : 'green'}>
              {line.filter(Boolean).join(' • ')}
            </Text>
          </Column>
          <Switch
            aria-label={`${name}: শিক্ষার্থী দেখতে পাবে`}
            on={isShown}
            onChange={(visible) => actions.show(folder, visible)}
          />
          <MenuButton
            icon={<EllipsisVertical size={20} />}
            label="ফোল্ডার"
            entries={ACTIONS}
            onChoose={(action) => act[action]()}
          />
        </Row>
      </PressableCard>
      {isOpen && (
        <Column gap={8} padding={[0, 4, 4, 4]}>
          {files.length === 0 && <Empty small>ফোল্ডারটি খালি।</Empty>}
          {files.length > 0 && (
            <LongList>
              {files.map((file) => (
                <FileRow key={file.id} file={file} actions={fileActions} />
              ))}
            </LongList>
          )}
          <Button kind="text" icon={<FilePlus2 size={18} />} onPress={act.add}>
            এই ফোল্ডারে ফাইল যোগ করুন
          </Button>
        </Column>
      )}
    </Card>
  );
}
