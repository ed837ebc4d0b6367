import type { LucideIcon } from 'lucide-react';
import { useState } from 'react';
import { Column } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import type { Load } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import type { RecordMap } from '../../../util/parse';
import { LoadedPart } from '../../shared/loaded_part';
import { SectionHead } from '../../shared/section_head';
import { PurchaseRequestCard } from './purchase_request_card';

interface Props {
  /** By `useLoad`: nobody decides by a card that may be out of date. */
  requests: Load<RecordMap[]>;
  icon: LucideIcon;
  title: string;
  /** What one should do before one decides. */
  note?: string;
}

/** The payments for courses that wait for a yes or no; nothing where none does. */
export function PurchaseRequests({ requests, icon, title, note }: Props) {
  const { state, value } = requests;
  // Most days none wait: only who tries again after a failure sees that they are asked for.
  const [hasCome, setCome] = useState(false);
  if (!hasCome && state.is !== 'pending') setCome(true);
  if (!hasCome || value?.length === 0) return null;
  return (
    <Column gap={10}>
      <SectionHead icon={icon} title={title}>
        {value && (
          <Pill solid color="deep-green">
            {value.length}
          </Pill>
        )}
      </SectionHead>
      <LoadedPart of={requests}>
        {(waiting) => (
          <>
            {note && <Text note>{note}</Text>}
            <LongList>
              {waiting.map((request) => (
                <PurchaseRequestCard key={request.id} request={request} />
              ))}
            </LongList>
          </>
        )}
      </LoadedPart>
    </Column>
  );
}
