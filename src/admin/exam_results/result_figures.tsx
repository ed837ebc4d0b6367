/*
 * Lays out the totals of an exam's reply as a row of labelled figures.
 */
import { Figure, Figures } from '../../kit/look/figure';
import { asNum, type JsonMap } from '../../util/parse';
import { sentFigure } from '../shared/figures';

/** An exam's figures, above the rows of those who took it. */
export function ResultFigures({ reply }: { reply: JsonMap }) {
  // A missing count is taken as 0, so the figure for cancelled papers appears from 1 upwards and
  // takes no room otherwise.
  const isSomeCancelled = (asNum(reply.cancelled_count) ?? 0) > 0;
  return (
    <Figures>
      <Figure label="পরীক্ষা দিয়েছে" value={sentFigure(reply.participants)} />
      <Figure label="সর্বোচ্চ" value={sentFigure(reply.top_score)} />
      <Figure label="গড়" value={sentFigure(reply.avg_score)} />
      <Figure label="অটো জমা" value={sentFigure(reply.auto_submitted_count)} />
      {isSomeCancelled && <Figure label="বাতিল" value={sentFigure(reply.cancelled_count)} />}
    </Figures>
  );
}
