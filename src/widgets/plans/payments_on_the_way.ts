import { useValue } from '../../kit/look/use_value';
import { asFlag, type JsonMap, type RecordMap } from '../../util/parse';
import { Value } from '../../util/value';

/** The courses for which a payment is being sent from here: with its picture that takes a while. */
const sending = new Value<readonly unknown[]>([]);

/** What is on its way counts as waiting, also for who has closed the form. */
export async function whileSending<T>({ id }: RecordMap, work: () => Promise<T>): Promise<T> {
  sending.now = [...sending.now, id];
  try {
    return await work();
  } finally {
    sending.now = sending.now.toSpliced(sending.now.indexOf(id), 1);
  }
}

/** Whether a payment for the course waits for an administrator, or is on its way there. */
export const isPaymentWaiting = (course: JsonMap): boolean =>
  asFlag(course.purchase_pending) || sending.now.includes(course.id);

/** The same for a view. */
export function usePaymentWaiting(course: JsonMap): boolean {
  const ids = useValue(sending);
  return asFlag(course.purchase_pending) || ids.includes(course.id);
}
