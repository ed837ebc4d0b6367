/*
 * Shows a course's files, either folded into folders or as one flat list. fileGroups does the
 * sorting and drops empty folders; this sheet keeps just the key of the open group as state. A tap
 * on a fold swaps that key, and the files of a group are drawn as MaterialTile rows, which get
 * courseId and locked through the rest props.
 */
import { FileText, Folder, FolderOpen } from 'lucide-react';
import { useState } from 'react';
import { Empty } from '../../kit/look/empty';
import { Fold } from '../../kit/look/fold';
import { Icon } from '../../kit/look/icon';
import { Card, Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import type { JsonMap } from '../../util/parse';
import { SheetScaffold } from '../sheets/sheet_scaffold';
import { type FileGroup, fileGroups } from './course_files';
import { MaterialTile } from './material_tile';

interface Props {
  materials: JsonMap[];
  courseId: number;
  /** The student has not got the course. */
  locked: boolean;
  folders: JsonMap[];
}

/** A course's PDFs, pictures and links. One folder is open at a time. */
export function MaterialsSheet({ materials, folders, ...course }: Props) {
  // The group of loose files comes last, so if it is first it is the only one. That is what the
  // check for '#loose' below relies on: with no folder to show, the files stand there without a
  // fold.
  const groups = fileGroups(materials, folders);
  // The first group starts open. This value counts on the first render alone; with no groups it is
  // undefined, which matches no key.
  const [open, setOpen] = useState(groups[0]?.key);
  const tiles = (files: JsonMap[]) => (
    <Column gap={8}>
      {files.map((file, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a file is known by its place
        <MaterialTile key={at} material={file} {...course} />
      ))}
    </Column>
  );
  return (
    <SheetScaffold title="পিডিএফ ও নোট">
      {groups.length === 0 ? (
        <Empty icon={<FileText size={36} />}>এখনো কোনো ফাইল যোগ হয়নি</Empty>
      ) : groups[0]!.key === '#loose' ? (
        tiles(groups[0]!.files)
      ) : (
        groups.map((group) => {
          // One key is held, not a set, so opening folder 3 while 1 is open closes 1. Tapping the
          // open one stores undefined and leaves all closed.
          const isOpen = group.key === open;
          return (
            <Card
              key={group.key}
              padding={[4, 14]}
              {...(isOpen && { background: 'teal-wash', border: 'teal' })}
            >
              <Fold
                icon={
                  isOpen ? <Icon of={FolderOpen} size={22} color="teal" /> : <Folder size={22} />
                }
                title={<FolderName group={group} />}
                open={isOpen}
                onToggle={() => setOpen(isOpen ? undefined : group.key)}
              >
                {tiles(group.files)}
              </Fold>
            </Card>
          );
        })
      )}
    </SheetScaffold>
  );
}

const FolderName = ({ group }: { group: FileGroup }) => (
  <>
    <Text size={15} weight={600} lines={1}>
      {group.name}
    </Text>
    {group.description && (
      <Text note lines={1}>
        {group.description}
      </Text>
    )}
    <Text note>{`${bn(group.files.length)}টি`}</Text>
  </>
);
