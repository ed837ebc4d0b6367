import type { LucideIcon } from 'lucide-react';
import { Column } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import type { Load } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { bn } from '../../../util/digits';
import type { RecordMap } from '../../../util/parse';
import { FirstFew } from '../../shared/first_few';
import { PartFailure } from '../../shared/part_failure';
import { SectionHead } from '../../shared/section_head';
import { decidePurchase } from './decide_purchase';
import { PurchaseRequestCard } from './purchase_request_card';

interface Props {
  requests: Load<RecordMap[]>;
  icon: LucideIcon;
  title: string;
  /** What one should do before one decides. */
  note?: string;
  /** Asks for whatever else on the page counts them; each card rests until then. */
  onDecided?: () => Promise<unknown>;
}

/** The payments for courses that wait for a yes or no; nothing where none does. */
export function PurchaseRequests({ requests, icon, title, note, onDecided }: Props) {
  const page = usePage();
  const { state } = requests;
  const waiting = state.is === 'loaded' ? state.value : [];
  if (state.is !== 'failed' && waiting.length === 0) return null;
  return (
    <Column gap={10}>
      <SectionHead icon={icon} title={title}>
        {waiting.length > 0 && (
          <Pill solid color="deep-green">
            {waiting.length}
          </Pill>
        )}
      </SectionHead>
      <PartFailure of={requests} />
      {waiting.length > 0 && (
        <>
          {note && <Text note>{note}</Text>}
          <FirstFew all={`সব ${bn(waiting.length)}টি অনুরোধ দেখান`}>
            {waiting.map((request) => (
              <PurchaseRequestCard
                key={request.id}
                request={request}
                onDecide={async (decision) => {
                  await decidePurchase(page, requests, request, decision);
                  await onDecided?.();
                }}
              />
            ))}
          </FirstFew>
        </>
      )}
    </Column>
  );
}
