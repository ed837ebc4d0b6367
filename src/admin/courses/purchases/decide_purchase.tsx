/*
 * Asks an administrator to confirm or refuse a course payment and sends the answer. decidePurchase
 * binds the shared payments logic to one request and yields a Decide; the card hands that to one
 * of two dialogs, which gather the amount or the reason and call it. Each dialog waits for the
 * decision before it closes.
 */
import { useState } from 'react';
import { CoursesDeskApi, type PurchaseDecision } from '../../../api/desks/courses_calls';
import { NumberField } from '../../../kit/fields/number_field';
import { TextField } from '../../../kit/fields/text_field';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { PageRoute } from '../../../kit/page/navigator';
import { asText, type RecordMap } from '../../../util/parse';
import { readWhole } from '../../../util/typed_number';
import type { Payments } from '../../shared/decisions/use_payments';
import { dialogWidth } from '../../shared/dialogs/dialog_width';
import { useKeptText } from '../../shared/dialogs/kept_text';
import { Bought } from './bought';
import { purchaseFacts } from './purchase_facts';

/**
 * Approves or refuses a purchase. Answers false where nothing was sent, as the request has changed since it
 * was shown.
 */
export type Decide = (approve: boolean, said: PurchaseDecision) => Promise<boolean>;

/**
 * Takes its arguments in two steps: the list supplies the payments and the request, and the dialog
 * later supplies the answer with what was typed.
 */
export const decidePurchase =
  ({ decide }: Payments, request: RecordMap): Decide =>
  (approve, said) =>
    decide(request, {
      answer: approve ? 'APPROVED' : 'REJECTED',
      // Passed as a function, not as a running call, so that the payments logic can first compare
      // the request and leave it unsent.
      send: () => CoursesDeskApi.adminDecideCoursePurchase(request.id, approve, said),
      // An approval with another amount is another decision: after a lost answer it is sent, not taken for
      // the first.
      said,
    });

/**
 * What both dialogs need. The request and decide must belong together, as decide is already bound
 * to one request, while the dialog takes its heading and first amount from this one.
 */
interface Question {
  /** The request as its card shows it. */
  request: RecordMap;
  decide: Decide;
}

/** Asks how much has arrived, and opens the course to who has paid. */
export const approvePurchase = (page: PageRoute, question: Question): Promise<unknown> =>
  page.dialog((close) => <Approval {...question} close={() => close()} />);

/** Asks for the reason and refuses the purchase. */
export const refusePurchase = (page: PageRoute, question: Question): Promise<unknown> =>
  page.dialog((close) => <RefusalForm {...question} close={() => close()} />);

function Approval({ request, decide, close }: Question & { close: () => void }) {
  const { amount, expected } = purchaseFacts(request);
  // The field starts with the amount the buyer named, or else with the expected one: amount 0 at a
  // price of 500 proposes 500. If neither is known, as for a group without a price, null stands in
  // so that no 0 is proposed. The function runs on the first render only, so a later render
  // doesn't overwrite what was typed.
  const [typed, setTyped] = useState(() => asText(amount >= 1 ? amount : expected || null));
  const approve = async () => {
    // The boolean answer is not looked at, so the dialog also closes when nothing was sent. A
    // rejection skips close.
    await decide(true, { amount: readWhole(typed, null) });
    close();
  };
  return (
    <Dialog
      title="অনুমোদন করবেন?"
      width={dialogWidth(380)}
      onSubmit={approve}
      actions={
        <>
          <CancelButton label="না" onPress={close} />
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

function RefusalForm({ request, decide, close }: Question & { close: () => void }) {
  // Kept under the request's id, so that a reason begun for one purchase doesn't turn up in the
  // refusal of another.
  const reason = useKeptText(`purchase-${request.id}`);
  const refuse = async () => {
    // The decision's promise is returned to sending, which can thus tell a refusal that went out
    // from one that was held back or failed.
    await reason.sending((note) => decide(false, { note }));
    close();
  };
  return (
    <Dialog
      title="অনুরোধ বাতিল করবেন?"
      width={dialogWidth(380)}
      onSubmit={refuse}
      actions={
        <>
          <CancelButton label="না" onPress={close} />
          <Button submit fit kind="danger">
            বাতিল করুন
          </Button>
        </>
      }
    >
      <Column gap={12}>
        <Bought request={request} />
        <TextField label="কারণ (শিক্ষার্থী দেখতে পাবে)" lines={[2, 4]} {...reason.field} />
      </Column>
    </Dialog>
  );
}
