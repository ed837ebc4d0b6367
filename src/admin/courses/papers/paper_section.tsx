import { type LucideIcon, Plus } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Cards } from '../../../kit/page/crash_card';
import type { Load } from '../../../kit/page/load';
import { bn } from '../../../util/digits';
import type { RecordMap } from '../../../util/parse';
import { LoadedPart } from '../../shared/loaded_part';
import { SectionHead } from '../../shared/section_head';

interface Props {
  icon: LucideIcon;
  title: string;
  about: string;
  /** Shown in place of an empty list. */
  none: string;
  /** The words of the button that adds one. */
  add: string;
  onAdd: () => Promise<unknown>;
  list: Load<RecordMap[]>;
  children: (record: RecordMap, at: number) => ReactNode;
}

/** One kind of papers on a course's page: what they are for, those there are, and a way to add one. */
export function PaperSection({ icon, title, about, none, add, onAdd, list, children }: Props) {
  const { value } = list;
  return (
    <Column gap={10}>
      <SectionHead icon={icon} title={value ? `${title} (${bn(value.length)})` : title} />
      <Text note>{about}</Text>
      {/* The button waits for the list: who doesn't see what there is would add it again. */}
      <LoadedPart of={list}>
        {(records) => (
          <>
            {records.length > 0 ? (
              <Cards gap={10}>{records.map(children)}</Cards>
            ) : (
              <Empty small>{none}</Empty>
            )}
            <Button kind="outlined" icon={<Plus size={18} />} onPress={onAdd}>
              {add}
            </Button>
          </>
        )}
      </LoadedPart>
    </Column>
  );
}
