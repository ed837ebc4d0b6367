import { needList } from '../../../api/shape';
import { drawAhead } from '../../../question_text/draw_ahead';
import { preloadTexts } from '../../../question_text/formulas';
import { asInt, asRecords, type JsonMap } from '../../../util/parse';

/**
 * One page of a list of questions, as the backend sends it, once its formulas can be drawn. `textsOf` gives
 * what the list shows of each.
 */
export async function readQuestions(reply: JsonMap, textsOf: (question: JsonMap) => string[]) {
  const rows = asRecords(needList(reply.data ?? [], 'data'));
  const texts = rows.flatMap(textsOf);
  await preloadTexts(texts);
  drawAhead(texts);
  return {
    rows,
    total: asInt(reply.total) ?? undefined,
    last: asInt(reply.last_page) ?? undefined,
  };
}
