import { useState } from 'react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { NumberField } from '../../../kit/fields/number_field';
import { TextField } from '../../../kit/fields/text_field';
import { Dialog } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { Load } from '../../../kit/page/load';
import type { PageRoute } from '../../../kit/page/navigator';
import { asMap, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { readWhole } from '../../../util/typed_number';
import { CancelButton } from '../../shared/dialogs/cancel_button';
import { dialogWidth } from '../../shared/dialogs/dialog_width';
import { purchaseFacts } from './purchase_facts';

/** Yes, with what has really arrived, as far as that was told; or no, with the reason. */
export type PurchaseDecision =
  { approve: true; amount: number | null } | { approve: false; note: string };

/**
 * Sends a decision, says what came of it, and asks for the list anew, also after a failure: it may be
 * decided all the same, by somebody else or with the answer lost. Ends when nobody can take the old
 * card for a new one.
 */
export async function decidePurchase(
  page: PageRoute,
  requests: Pick<Load<readonly RecordMap[]>, 'reload' | 'change'>,
  { id }: RecordMap,
  decision: PurchaseDecision,
): Promise<void> {
  const { approve, ...said } = decision;
  if (!(await page.attempt(() => CoursesDeskApi.adminDecideCoursePurchase(id, approve, said)))) {
    return requests.reload();
  }
  showSnack(approve ? 'অনুমোদন হয়েছে — কোর্সটি খুলে গেছে' : 'অনুরোধ বাতিল করা হয়েছে');
  // It goes at once, so that nobody decides it again while the list is on its way.
  requests.change((list) => list.filter((request) => request.id !== id));
  void requests.reload();
}

/** Asks how much has arrived. */
export const askApproval = (
  page: PageRoute,
  request: JsonMap,
): Promise<PurchaseDecision | undefined> =>
  page.dialog<PurchaseDecision>((close) => <Approval request={request} close={close} />);

/** Asks why it is refused; `reason` is what was typed before, where that could not be sent. */
export const askRefusal = (
  page: PageRoute,
  request: JsonMap,
  reason: string,
): Promise<PurchaseDecision | undefined> =>
  page.dialog<PurchaseDecision>((close) => (
    <RefusalForm request={request} reason={reason} close={close} />
  ));

interface Question {
  request: JsonMap;
  close: (decision?: PurchaseDecision) => void;
}

function Approval({ request, close }: Question) {
  const { amount, expected } = purchaseFacts(request);
  const [typed, setTyped] = useState(() => asText(amount >= 1 ? amount : expected || null));
  return (
    <Dialog
      title="অনুমোদন করবেন?"
      width={dialogWidth(380)}
      onSubmit={() => close({ approve: true, amount: readWhole(typed, null) })}
      actions={
        <>
          <CancelButton label="না" onPress={() => close()} />
          <Button submit fit fill="teal">
            অনুমোদন
          </Button>
        </>
      }
    >
      <Column gap={12}>
        <Bought request={request} />
        <Text note>যত টাকা আসলে পেয়েছেন সেটাই লিখুন — হিসাব এটাই ধরবে।</Text>
        <NumberField small label="প্রাপ্ত টাকা (৳)" value={typed} onChange={setTyped} />
      </Column>
    </Dialog>
  );
}

function RefusalForm({ request, reason, close }: Question & { reason: string }) {
  const [note, setNote] = useState(reason);
  return (
    <Dialog
      title="অনুরোধ বাতিল করবেন?"
      width={dialogWidth(380)}
      onSubmit={() => close({ approve: false, note: note.trim() })}
      actions={
        <>
          <CancelButton label="না" onPress={() => close()} />
          <Button submit fit kind="danger">
            বাতিল করুন
          </Button>
        </>
      }
    >
      <Column gap={12}>
        <Bought request={request} />
        <TextField label="কারণ (শিক্ষার্থী দেখতে পাবে)" lines={[2, 4]} value={note} onChange={setNote} />
      </Column>
    </Dialog>
  );
}

/** Who buys what: nobody decides on the card beside the one they mean. */
function Bought({ request }: { request: JsonMap }) {
  const [buyer, course] = [asMap(request.user), asMap(request.course)];
  return (
    <Text weight={600}>
      {[asText(buyer.name) || asText(buyer.mobile), asText(course.title) || 'কোর্স']
        .filter(Boolean)
        .join(' • ')}
    </Text>
  );
}
