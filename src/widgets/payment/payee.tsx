import { useEffect, useEffectEvent } from 'react';
import { CourseApi } from '../../api/course_calls';
import { payeeNumber } from '../../api/payee_number';
import { onVisible } from '../../device/life_cycle';
import { Button } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { type Loading, useLoad } from '../../kit/page/load';
import { ascii } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';

/** Who is paid, and how. */
export interface Payee {
  /** Null while it is on its way, which has its room already; empty where there is none. */
  number: string | null;
  /** Where those who pay with Nagad send it; empty where they too pay to `number`. */
  nagad: string;
  /** As administrators have written them; empty where they have not. */
  instructions: string;
  /** Asks again, where the answer could not be had. */
  onRetry?: () => Promise<void>;
}

/** As the administrators have set it, also for who comes back the next day to a form that stood open. */
export function usePayee(): Payee {
  const info = useLoad(() => CourseApi.paymentInfo(), [], { again: 'never' });
  const askAgain = useEffectEvent(() => void info.reload());
  useEffect(() => onVisible(() => askAgain()), []);
  return payeeOf(info);
}

/**
 * `own` is the build's number. It stands only where the backend is known to name none: it may be an old
 * one, and money that goes there is lost.
 */
export function payeeOf(
  { state, reload }: Pick<Loading<JsonMap>, 'state' | 'reload'>,
  own = payeeNumber,
): Payee {
  const none = { nagad: '', instructions: '' };
  if (state.is === 'pending') return { ...none, number: null };
  if (state.is === 'failed') return { ...none, number: '', onRetry: reload };
  const { bkash_number, nagad_number, instructions } = state.value;
  return {
    number: asNumber(bkash_number) || own,
    nagad: asNumber(nagad_number),
    instructions: asText(instructions).trim(),
  };
}

/** Payment apps take no Bengali digits. */
const asNumber = (told: unknown) => ascii(asText(told).trim());

/** In the number's place, where it could not be had. */
export const NoNumber = ({ onRetry }: Pick<Payee, 'onRetry'>) =>
  onRetry && (
    <Row gap={8} wrap>
      <Text size={14}>নম্বরটি আনা যায়নি</Text>
      <Button kind="outlined" small fit onPress={onRetry}>
        আবার চেষ্টা
      </Button>
    </Row>
  );
