import { Figure, Figures } from '../../kit/look/figure';
import { asNum, asText, type JsonMap } from '../../util/parse';

/** An exam's figures, above the rows of those who took it. */
export function ResultFigures({ reply }: { reply: JsonMap }) {
  const figure = (name: string) => asText(reply[name] ?? 0);
  const isSomeCancelled = (asNum(reply.cancelled_count) ?? 0) > 0;
  return (
    <Figures>
      <Figure label="পরীক্ষা দিয়েছে" value={figure('participants')} />
      <Figure label="সর্বোচ্চ" value={figure('top_score')} />
      <Figure label="গড়" value={figure('avg_score')} />
      <Figure label="অটো জমা" value={figure('auto_submitted_count')} />
      {isSomeCancelled && <Figure label="বাতিল" value={figure('cancelled_count')} />}
    </Figures>
  );
}
