import type { BankFilter } from '../../../api/desks/questions_calls';
import { needList } from '../../../api/shape';
import { drawAhead } from '../../../question_text/draw_ahead';
import { preloadTexts } from '../../../question_text/formulas';
import { asInt, asList, asMap, asRecords, asText, type JsonMap } from '../../../util/parse';
import type { TopicSelection } from '../topics/taxonomy';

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

/** What a question says of its topic once it has been filed there. */
export const filedUnder = ({ topicId, topic, subjectId, subject }: TopicSelection): JsonMap => ({
  topic_id: topicId,
  topic,
  subject_id: subjectId,
  subject,
});

/**
 * Whether a question that was changed here still belongs in a list with this filter. Which words the
 * backend would still find in it, only that can tell: rather no, and it is looked for once more.
 */
export function stillFits(question: JsonMap, filter: Partial<BankFilter>): boolean {
  const { subjectId, topicId, difficulty, tag } = filter;
  const is = (wanted: unknown, value: unknown) => wanted == null || wanted === value;
  return (
    !filter.search?.trim() &&
    is(subjectId, asInt(question.subject_id)) &&
    is(topicId, asInt(question.topic_id)) &&
    is(difficulty, question.difficulty ?? 'MEDIUM') &&
    (tag == null || asList(question.tags).some((one) => asText(asMap(one).value) === tag))
  );
}
