import { CourseApi } from '../../api/course_calls';
import { payeeNumber } from '../../api/payee_number';
import { Button } from '../../kit/look/button';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useLoad } from '../../kit/page/load';
import { asText } from '../../util/parse';

/** Who is paid, and how. */
export interface Payee {
  /** Null while it is on its way, which has its room already; empty where there is none. */
  number: string | null;
  /** As administrators have written them; empty where they have not. */
  instructions: string;
  /** Asks again, where the answer could not be had. */
  onRetry?: () => Promise<void>;
}

/** As the administrators have set it; the build's own number only where the backend names none. */
export function usePayee(): Payee {
  const info = useLoad(() => CourseApi.paymentInfo(), [], { again: 'never' });
  return {
    number:
      asText(info.value?.bkash_number).trim() ||
      payeeNumber ||
      (info.state.is === 'pending' ? null : ''),
    instructions: asText(info.value?.instructions).trim(),
    onRetry: info.state.is === 'failed' ? info.reload : undefined,
  };
}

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
