/*
 * Shows course payments that wait for a decision, each as a card whose answer goes to
 * decidePurchase together with the load it came from. The section takes no room while there is
 * nothing to decide, but a failed load stays visible.
 */
import { Bell } from 'lucide-react';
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
import { decidePurchase } from '../purchases/decide_purchase';
import { PurchaseRequestCard } from '../purchases/purchase_request_card';

/** The payments for courses that wait for a yes or no; nothing where none does. */
export function PurchaseRequests({ requests }: { requests: Load<RecordMap[]> }) {
  const page = usePage();
  const { state } = requests;
  // Empty while pending and after a failure too, so the length alone does not tell "none" from
  // "not known".
  const waiting = state.is === 'loaded' ? state.value : [];
  // A failure must pass this line, or PartFailure below would never be rendered. With a failed
  // load the heading then stands without its pill and cards.
  if (state.is !== 'failed' && waiting.length === 0) return null;
  return (
    <Column gap={10}>
      <SectionHead icon={Bell} title="কেনার অনুরোধ">
        {waiting.length > 0 && (
          <Pill solid color="deep-green">
            {waiting.length}
          </Pill>
        )}
      </SectionHead>
      <PartFailure of={requests} />
      {waiting.length > 0 && (
        <>
          <Text note>বিকাশ/নগদে টাকা পেয়েছেন কিনা যাচাই করে অনুমোদন দিন।</Text>
          <FirstFew all={`সব ${bn(waiting.length)}টি অনুরোধ দেখান`}>
            {waiting.map((request) => (
              <PurchaseRequestCard
                key={request.id}
                request={request}
                onDecide={(decision) => decidePurchase(page, requests, request, decision)}
              />
            ))}
          </FirstFew>
        </>
      )}
    </Column>
  );
}
