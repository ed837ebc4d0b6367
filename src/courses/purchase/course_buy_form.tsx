/*
 * Fills the purchase sheet and sends the purchase request. CourseBuyForm chooses between
 * PaidAlready, for a course that is unlocked or has a payment waiting, and PaymentForm.
 * PaymentForm keeps two states side by side: the order (seats, members, amount), changed through
 * the functions of order.ts, and the payment draft (method, sender, transaction, picture). On
 * submit both are checked, and if they pass, purchaseOf joins them and one request object sends
 * them. The outcome then goes to onSent or onFailed.
 */
import { Eye } from 'lucide-react';
import { useState } from 'react';
import { inBase64 } from '../../device/file_picker';
import { Chips } from '../../kit/fields/chips';
import { Form } from '../../kit/fields/form';
import { TextField } from '../../kit/fields/text_field';
import { useDraft } from '../../kit/fields/use_draft';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Box, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { Refusal } from '../../util/failure';
import { spacedBnMoney } from '../../util/money';
import { asFlag, asText, type RecordMap } from '../../util/parse';
import { usePayee } from '../../widgets/payment/payee';
import { usePaymentWaiting, whileSending } from '../../widgets/plans/payments_on_the_way';
import { requestFor } from './course_request';
import { isProved, needNumbers, purchaseOf, startOrder, tierPrice } from './order';
import { PaidAlready } from './paid_already';
import { PayToCard } from './pay_to_card';
import { ScreenshotField } from './screenshot_field';
import { SeatsSection } from './seats_section';

/**
 * The values go into the request as they are. PayToCard treats just 'nagad' specially, so 'rocket'
 * and 'other' show the same number as 'bkash'.
 */
const METHODS = [
  { value: 'bkash', label: 'বিকাশ' },
  { value: 'nagad', label: 'নগদ' },
  { value: 'rocket', label: 'রকেট' },
  { value: 'other', label: 'অন্য' },
];

/**
 * Stands in when the payee brings no instructions of its own; an empty text counts as none.
 */
const HOW_TO_PAY =
  'টাকা পাঠিয়ে নিচে স্ক্রিনশট দিন, অথবা প্রেরকের নম্বর ও TrxID লিখুন। অ্যাডমিন যাচাই করে অনুমোদন করলেই কোর্সটি খুলে যাবে।';

interface Props {
  course: RecordMap;
  /** An administrator sees what students see, and sends nothing. */
  studentView: boolean;
  /**
   * A wish, not a promise: startOrder takes the first tier when no tier on offer has this many
   * seats.
   */
  initialSeats?: number;
  /** The request has arrived, with what the student is to read; also when the sheet has gone since. */
  onSent: (told: string) => void;
  /** The request has not arrived, or nobody knows whether it has. */
  onFailed: (failure: unknown) => void;
  onClose: () => void;
}

/** What the purchase sheet holds. Who has paid already is asked for money only when they want to pay again. */
export function CourseBuyForm({ onClose, ...props }: Props) {
  const { course } = props;
  const isWaiting = usePaymentWaiting(course);
  const isPaid = isWaiting || asFlag(course.unlocked);
  // Read once, on the first render. After that it goes from false to true and not back, so a form
  // that is being filled in stays when the course becomes paid or waiting meanwhile.
  const [isAsked, ask] = useState(!isPaid);
  // What was on its way has not arrived.
  if (!isPaid && !isAsked) ask(true);
  return isAsked ? (
    <PaymentForm {...props} />
  ) : (
    <PaidAlready course={course} onClose={onClose} onMore={() => ask(true)} />
  );
}

/** The seats, where to pay, and what proves the payment. */
function PaymentForm({
  course,
  studentView,
  initialSeats,
  onSent,
  onFailed,
}: Omit<Props, 'onClose'>) {
  const [order, change] = useState(() => startOrder(course, initialSeats));
  const [payment, set] = useDraft(() => ({
    method: 'bkash',
    sender: '',
    txnId: '',
    note: '',
    screenshot: null as File | null,
  }));
  // Settled on opening, so picking another tier does not make the notice come or go. With tiers of
  // 1 and 3 and a wish for 5, the order starts at 1 and 5 > 1 shows it. An owner who wished for 1
  // starts at 3 and sees nothing, as 1 > 3 is false.
  const [isOfferOver] = useState(initialSeats !== undefined && initialSeats > order.seats);
  // Held in state so that a second press uses the same request, which remembers a try whose reply
  // was lost and can ask the course about it before sending again.
  const [request] = useState(() => requestFor(course));
  const [busy, setBusy] = useState(false);
  const payee = usePayee();

  // Refusals are thrown outside the try block: they reach the Form, which can mark the field, and
  // do not count as a failed request in onFailed.
  const send = async () => {
    const { screenshot: file } = payment;
    needNumbers(order);
    if (!isProved(payment)) {
      throw new Refusal('স্ক্রিনশট দিন, অথবা প্রেরকের নম্বর ও TrxID দুটোই লিখুন।');
    }
    // Comes after the checks, since a refusal leaves the function early and would otherwise keep
    // the button disabled.
    setBusy(true);
    try {
      const { reply } = await whileSending(course, async () => {
        // Encoded at sending time, inside the try block, so a file that can't be read ends in
        // onFailed too. Without a file this stays null.
        const screenshot = file && { name: file.name, base64: await inBase64(file) };
        // The encoded picture replaces the File of the draft, because purchaseOf needs a name and
        // base64 text.
        return request.send(purchaseOf(order, { ...payment, screenshot }));
      });
      onSent(asText(reply?.message) || 'অনুরোধ পাঠানো হয়েছে');
    } catch (failure) {
      onFailed(failure);
    }
    // Reached after success and failure alike, as the catch above does not throw the failure on.
    setBusy(false);
  };

  // Follows the picked tier and not the typed amount: with a tier of 500 and 450 typed, the
  // heading and the card say 500 while the request carries 450.
  const price = tierPrice(order);
  return (
    <Box padding={[4, 16, 20, 16]}>
      <Form leavable onSubmit={() => studentView || send()}>
        <Column gap={2}>
          <Text heading={2}>{`কোর্স কিনুন — ${spacedBnMoney(price)}`}</Text>
          <Text note>{asText(course.title)}</Text>
        </Column>
        {isOfferOver && (
          <Text size={14} weight={600} color="deep-orange">
            {`${bn(initialSeats)} জনের অফারটি শেষ হয়ে গেছে — দাম এখন এই।`}
          </Text>
        )}
        <SeatsSection order={order} change={change} busy={busy} />
        <PayToCard payee={payee} method={payment.method} amount={price} />
        <Text size={14} height={1.6}>
          {payee.instructions || HOW_TO_PAY}
        </Text>
        <Chips
          label="কীভাবে পাঠিয়েছেন"
          choices={METHODS}
          value={payment.method}
          onChange={set('method')}
        />
        <TextField
          label="কত টাকা পাঠিয়েছেন (৳)"
          inputMode="numeric"
          value={order.amount}
          onChange={(amount) => change((order) => ({ ...order, amount }))}
        />
        <TextField
          label="যে নম্বর থেকে পাঠিয়েছেন"
          inputMode="tel"
          value={payment.sender}
          onChange={set('sender')}
        />
        <TextField
          label="ট্রানজেকশন আইডি (TrxID)"
          autoCapitalize="characters"
          value={payment.txnId}
          onChange={set('txnId')}
        />
        <ScreenshotField value={payment.screenshot} onChange={set('screenshot')} disabled={busy} />
        <TextField
          label="কিছু বলার থাকলে (ঐচ্ছিক)"
          lines={[1, 3]}
          value={payment.note}
          onChange={set('note')}
          enterKeyHint="enter"
        />
        {studentView ? (
          <PreviewNotice />
        ) : (
          <Button kind="brand" submit busy={false} disabled={busy}>
            {busy ? 'পাঠানো হচ্ছে…' : 'অনুরোধ পাঠান'}
          </Button>
        )}
      </Form>
    </Box>
  );
}

/**
 * Takes the place of the submit button in the student view. The form's onSubmit checks studentView
 * as well, so hiding the button is not what alone prevents sending.
 */
const PreviewNotice = () => (
  <Row gap={10} padding={14} background="gold-wash" border="gold-line" radius={14}>
    <Icon of={Eye} size={20} color="deep-gold" />
    <Text size={14} height={1.5} color="deep-gold" grow>
      প্রিভিউ — শিক্ষার্থী ঠিক এই শিটটাই দেখে। এখান থেকে কোনো ক্রয়-অনুরোধ পাঠানো হবে না।
    </Text>
  </Row>
);
