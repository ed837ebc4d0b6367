import { useState } from 'react';
import { useValue } from '../../kit/look/use_value';
import { ownThings } from '../../util/own_things';
import { asFlag, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { Value } from '../../util/value';

type Payment = Value<'none' | 'sending' | 'arrived' | 'failed'>;

/** What became of the last payment that this person has sent from here, by its course. */
const payments = ownThings<Payment>();

function paymentFor({ id }: JsonMap): Payment {
  const known = payments.get(asText(id));
  if (known) return known;
  const payment: Payment = new Value('none');
  payments.set(asText(id), payment);
  return payment;
}

/** With its picture a payment takes a while: until it has arrived or failed it counts as waiting. */
export async function whileSending<T>(course: RecordMap, work: () => Promise<T>): Promise<T> {
  const payment = paymentFor(course);
  payment.now = 'sending';
  try {
    const reply = await work();
    payment.now = 'arrived';
    return reply;
  } catch (failure) {
    payment.now = 'failed';
    throw failure;
  }
}

/**
 * Whether a payment for the course waits for an administrator, or is on its way there, or has arrived since the
 * course was read.
 */
export function usePaymentWaiting(course: JsonMap): boolean {
  const state = useValue(paymentFor(course));
  const [paid, setPaid] = useState<JsonMap>();
  if (state === 'sending' && paid !== course) setPaid(course);
  return (
    asFlag(course.purchase_pending) ||
    state === 'sending' ||
    (state === 'arrived' && paid === course)
  );
}
