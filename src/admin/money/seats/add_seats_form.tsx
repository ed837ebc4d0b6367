/*
 * Turns a typed payment number, a seat count and an optional comma-separated list of mobiles into
 * one request that adds seats to a purchase. The payments are loaded first and searched by number,
 * so the form can show whose payment was typed and refuse a number that isn't among them. Checked
 * values go through one held SureRequest, whose lookup answers 'maybe' because the stranded seats
 * can't prove whether an addition arrived. The text that `add` returns is what the dialog closes
 * with.
 */
import { useState } from 'react';
import { CoursesDeskApi } from '../../../api/desks/courses_calls';
import { NumberField } from '../../../kit/fields/number_field';
import { TextField } from '../../../kit/fields/text_field';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { ascii } from '../../../util/digits';
import { Refusal } from '../../../util/failure';
import { asRecords, asText, type JsonMap } from '../../../util/parse';
import { SureRequest, unheardOr } from '../../../util/sure_request';
import { readWhole } from '../../../util/typed_number';
import { Bought } from '../../courses/purchases/bought';
import { FormDialog } from '../../shared/dialogs/form_dialog';

interface NewSeats {
  purchaseId: number;
  count: number;
  /**
   * Left out, not sent as an empty list, where no number was typed.
   */
  mobiles?: string[];
}

/**
 * Adds seats. After a lost answer nobody can tell whether they are there: the list of free seats doesn't show
 * those that found their owner at once.
 */
const addition = () =>
  new SureRequest<NewSeats, JsonMap>(
    ({ purchaseId, count, mobiles }) =>
      CoursesDeskApi.adminAddPurchaseSeats(purchaseId, count, mobiles),
    { read: CoursesDeskApi.adminStrandedSeats, find: () => 'maybe' },
  );

const NOBODYS = 'এই নম্বরে কোনো কোর্স-পেমেন্ট নেই।';

/** Adds the seats that a payment should have had. Closes with the backend's message. */
export function AddSeatsForm() {
  // The payments by their numbers, to show whose payment was typed.
  const purchases = useLoad(
    async () => asRecords(await CoursesDeskApi.adminCoursePurchases()),
    [],
    {
      again: 'never',
    },
  );
  // The initialiser runs once per mounted form, so repeated presses of save go through the same
  // SureRequest. One made on each render would know nothing of an earlier send whose answer was
  // lost.
  const [adding] = useState(() => unheardOr('purchase-seats', addition));
  const [purchase, setPurchase] = useState('');
  const [count, setCount] = useState('2');
  const [mobiles, setMobiles] = useState('');
  const purchaseId = readWhole(purchase, null);
  // Undefined until the payments have loaded, which is why saving is disabled until then.
  const found = purchases.value?.find(({ id }) => id === purchaseId);
  const add = async () => {
    // Missing numbers become 0, so that one test for less than 1 catches an empty field as well as
    // a typed 0.
    const sent = { purchaseId: purchaseId ?? 0, count: readWhole(count, 0) ?? 0 };
    if (sent.purchaseId < 1 || sent.count < 1) {
      throw new Refusal('পেমেন্ট নম্বর ও আসনের সংখ্যা দুটোই দিন।');
    }
    // Comes after the range check: an empty number gets the request to fill in both fields, while
    // a number such as 53 that isn't on the list gets this refusal. 'purchase' is the data-key of
    // the field it concerns.
    if (!found) throw new Refusal(NOBODYS, 'purchase');
    const typed = ascii(mobiles).trim();
    // With an empty field `numbers` is an empty string, and spreading that adds no key. 'a, b'
    // becomes ['a', 'b'].
    const numbers = typed && { mobiles: typed.split(',').map((number) => number.trim()) };
    const { reply } = await adding.send({ ...sent, ...numbers });
    // The fixed words stand in where there is no reply or it has no message: the seats screen
    // shows nothing for an empty text.
    return asText(reply?.message) || 'আসন যোগ হয়েছে';
  };
  return (
    <FormDialog
      title="পেমেন্টে আসন যোগ করুন"
      width={360}
      cancel="থাক"
      save="যোগ করুন"
      of={{
        failure: purchases.state.is === 'failed' ? purchases.state.failure : null,
        reload: purchases.reload,
      }}
      disabled={!purchases.value}
      onSave={add}
    >
      <Text note>
        টাকা বেশি এসেছে অথচ আসন কম তৈরি হয়েছে — এখানে বাকি আসনগুলো বানিয়ে নিন। পেমেন্ট অনুমোদিত থাকলে আসন সাথে
        সাথেই চালু হবে।
      </Text>
      <NumberField
        label="পেমেন্ট নম্বর (#)"
        hint="যেমন 53"
        helper={
          found ? (
            <Bought request={found} />
          ) : purchaseId && purchases.value ? (
            NOBODYS
          ) : (
            'লেনদেনের খাতায় তারিখের পাশে আছে'
          )
        }
        value={purchase}
        onChange={setPurchase}
        data-key="purchase"
      />
      <NumberField label="কয়টি আসন যোগ হবে" value={count} onChange={setCount} />
      <TextField
        label="নম্বর (ঐচ্ছিক, কমা দিয়ে)"
        hint="01XXXXXXXXX, 01XXXXXXXXX"
        helper="খালি রাখলে শুধু কী তৈরি হবে"
        value={mobiles}
        onChange={setMobiles}
      />
    </FormDialog>
  );
}
