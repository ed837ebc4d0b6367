import { CircleCheck } from 'lucide-react';
import { Button } from '../kit/look/button';
import { Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Tinted } from '../kit/look/tinted';
import type { Loading } from '../kit/page/load';
import { isRefused } from '../util/sure_request';

/** Where the line drops right after a paper was handed in, its student reads at least that it is there. */
export function PaperIsIn({ result }: { result: Loading<unknown> }) {
  const { state, reload } = result;
  if (state.is !== 'failed' || isRefused(state.failure)) return null;
  return (
    <Tinted tone="teal" icon={<CircleCheck size={18} />} headline="আপনার খাতা জমা হয়েছে।">
      <Row gap={8}>
        <Text grow>ফল এখন আনা যায়নি।</Text>
        <Button kind="outlined" fit small onPress={reload}>
          আবার চেষ্টা
        </Button>
      </Row>
    </Tinted>
  );
}
