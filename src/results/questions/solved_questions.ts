import { ExamApi } from '../../api/exam_calls';
import { preloadTexts } from '../../question_text/formulas';
import { asId, asList, asMap, asText, type JsonMap } from '../../util/parse';

/** Questions with their answers as a page shows them. */
interface SolvedQuestions {
  questions: JsonMap[];
  /** What students think of them, by question id. Empty when nobody knows. */
  votes: JsonMap;
}

/**
 * Reads them from a reply, and waits for what their cards need to be drawn at once. Without a key
 * for their ids nobody asks for votes: a guest has none.
 */
export async function readQuestions(reply: JsonMap, idKey?: string): Promise<SolvedQuestions> {
  const questions = asList(reply.items).map(asMap);
  const ids = questions.flatMap((question) => asId(idKey && question[idKey]) ?? []);
  const [votes] = await Promise.all([
    ExamApi.questionVotes(ids).catch(() => ({})),
    preloadTexts(questions.flatMap(textsOf)),
  ]);
  // Explanations are opened later; their formulas are there by then.
  void preloadTexts(questions.map(({ explanation }) => asText(explanation)));
  return { questions, votes };
}

const textsOf = ({ stem, options }: JsonMap) =>
  [stem, ...asList(options).map((option) => asMap(option).text)].map(asText);
