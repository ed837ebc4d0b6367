/*
 * Draws the heading with the number of folders and a button for a new one, then a row for each
 * folder, or a note when there are none. It holds no state and calls no backend: a press only
 * hands the folder's record to one of the callbacks. What they change shows up here once the
 * caller passes a new `folders`.
 */
import { FilePlus2, Folder, FolderPlus, Pencil, Trash2 } from 'lucide-react';
import { Button, IconButton } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Card, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { EachPart } from '../../kit/page/crash_card';
import { asFlag, asText, type RecordMap } from '../../util/parse';
import { EntryRow } from '../shared/entry_row';

/** The folders of a category, or of one of its shelves. */
export const FolderStrip = (props: {
  /**
   * Must be narrowed to one place beforehand, as `foldersAt` does: nothing is filtered here, and
   * the heading counts this array. The ids serve as React keys, so each may occur once.
   */
  folders: readonly RecordMap[];
  /**
   * Gets no category or shelf, so the caller has to know where the new folder belongs.
   */
  onAdd: () => unknown;
  onOpen: (folder: RecordMap) => unknown;
  /** Puts a document into it. */
  onFill: (folder: RecordMap) => unknown;
  onEdit: (folder: RecordMap) => unknown;
  /**
   * Called straight from the press: a question beforehand is up to the caller.
   */
  onDelete: (folder: RecordMap) => unknown;
}) => (
  <Card gap={4} padding={[8, 6, 8, 6]}>
    <Row gap={8} padding={[0, 4, 0, 14]}>
      <Icon of={Folder} size={18} color="brand" />
      <Text heading={2} grow>{`ফোল্ডার (${props.folders.length})`}</Text>
      <Button kind="text" fit icon={<FolderPlus size={18} />} onPress={props.onAdd}>
        নতুন ফোল্ডার
      </Button>
    </Row>
    {props.folders.length === 0 && (
      <Row padding={[0, 14, 6, 14]}>
        <Text note>কোনো ফোল্ডার নেই — ফোল্ডার না থাকলে ফাইলগুলো "অন্যান্য"-তে দেখাবে।</Text>
      </Row>
    )}
    <EachPart>
      {props.folders.map((folder) => (
        <EntryRow
          key={folder.id}
          icon={Folder}
          color="gold"
          title={asText(folder.name)}
          short
          about={[
            `${asText(folder.count) || 0}টি ফাইল`,
            `পঠিত ${asText(folder.views) || 0}`,
            `ডাউনলোড ${asText(folder.downloads) || 0}`,
            asText(folder.description).trim(),
            !asFlag(folder.is_visible) && 'লুকানো',
          ]}
          onOpen={() => props.onOpen(folder)}
          data-key={`folder-${folder.id}`}
        >
          <IconButton
            icon={<FilePlus2 size={20} />}
            label="এই ফোল্ডারে PDF যোগ"
            onPress={() => props.onFill(folder)}
          />
          <IconButton
            icon={<Pencil size={20} />}
            label="সম্পাদনা"
            onPress={() => props.onEdit(folder)}
          />
          <IconButton
            icon={<Trash2 size={20} />}
            label="মুছুন"
            onPress={() => props.onDelete(folder)}
          />
        </EntryRow>
      ))}
    </EachPart>
  </Card>
);
