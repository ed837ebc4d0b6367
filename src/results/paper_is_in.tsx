import { CircleCheck } from 'lucide-react';
import { Tinted } from '../kit/look/tinted';
import type { Loading } from '../kit/page/load';

/** Where the line drops right after a paper was handed in, its student reads at least that it is there. */
export function PaperIsIn({ result }: { result: Loading<unknown> }) {
  if (result.state.is !== 'failed') return null;
  return (
    <Tinted tone="teal" icon={<CircleCheck size={18} />} headline="আপনার খাতা জমা হয়েছে।">
      ফল এখন আনা যায়নি — পরে আবার দেখুন।
    </Tinted>
  );
}
