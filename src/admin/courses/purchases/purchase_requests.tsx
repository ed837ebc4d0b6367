import type { LucideIcon } from 'lucide-react';
import { useState } from 'react';
import { Column } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import type { Load } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import type { RecordMap } from '../../../util/parse';
import { usePayments } from '../../shared/decisions/use_payments';
import { LoadedPart } from '../../shared/loaded_part';
import { SectionHead } from '../../shared/section_head';
import { decidePurchase } from './decide_purchase';
import { decidedFacts } from './purchase_facts';
import { PurchaseRequestCard } from './purchase_request_card';

interface Props {
  /** Loaded by `waitingPurchases`. */
  requests: Load<RecordMap[]>;
  icon: LucideIcon;
  title: string;
  /** What an administrator should do before deciding. */
  note?: string;
}

/** The payments for courses that wait for a yes or no; nothing where none does. */
export function PurchaseRequests({ requests, icon, title, note }: Props) {
  const { state, value } = requests;
  // Most days no payment waits, so the section appears only once the list has come or failed.
  const [hasCome, setCome] = useState(false);
  if (!hasCome && state.is !== 'pending') setCome(true);
  const payments = usePayments({
    of: requests,
    kind: 'COURSE',
    facts: decidedFacts,
  });
  const { places, waiting, word } = payments;
  if (!hasCome || (value && places.length === 0)) return null;
  return (
    <Column gap={10}>
      <SectionHead icon={icon} title={title}>
        {value && (
          <Pill solid color="deep-green">
            {waiting}
          </Pill>
        )}
      </SectionHead>
      <LoadedPart of={requests}>
        {() => (
          <>
            {note && <Text note>{note}</Text>}
            <LongList>
              {places.map((place) => (
                <PurchaseRequestCard
                  key={place.row.id}
                  place={place}
                  word={word(place.row)}
                  decide={decidePurchase(payments, place.row)}
                />
              ))}
            </LongList>
          </>
        )}
      </LoadedPart>
    </Column>
  );
}
