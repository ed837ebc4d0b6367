import { useState } from 'react';
import { useValue } from '../../kit/look/use_value';
import { asFlag, type JsonMap, type RecordMap } from '../../util/parse';
import { Value } from '../../util/value';

/** What became of the last payment that was sent from here, by its course. */
const payments = new Value<ReadonlyMap<unknown, 'sending' | 'arrived' | 'failed'>>(new Map());

/** With its picture a payment takes a while: until it has arrived or failed it counts as waiting. */
export async function whileSending<T>({ id }: RecordMap, work: () => Promise<T>): Promise<T> {
  const tell = (state: 'sending' | 'arrived' | 'failed') => {
    payments.now = new Map(payments.now).set(id, state);
  };
  tell('sending');
  try {
    const reply = await work();
    tell('arrived');
    return reply;
  } catch (failure) {
    tell('failed');
    throw failure;
  }
}

/** Whether a payment for the course waits for an administrator, or is on its way there. */
export const isPaymentWaiting = (course: JsonMap): boolean =>
  asFlag(course.purchase_pending) || payments.now.get(course.id) === 'sending';

/** The same for a view, which also knows of one that has arrived before the course is read anew. */
export function usePaymentWaiting(course: JsonMap): boolean {
  const state = useValue(payments).get(course.id);
  const [paid, setPaid] = useState<JsonMap>();
  if (state === 'sending' && paid !== course) setPaid(course);
  return (
    asFlag(course.purchase_pending) ||
    state === 'sending' ||
    (state === 'arrived' && paid === course)
  );
}
