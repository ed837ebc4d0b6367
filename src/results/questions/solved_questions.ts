import { ExamApi } from '../../api/exam_calls';
import { preloadTexts } from '../../question_text/formulas';
import { withLimit } from '../../util/failure';
import { asId, asList, asMap, asText, type JsonMap } from '../../util/parse';

/** How long, in milliseconds, a page waits for the votes, which it can do without. */
const VOTES_LIMIT = 4000;

/** Questions with their answers as a page shows them. */
interface SolvedQuestions {
  questions: JsonMap[];
  /** What students think of them, by question id. Empty when nobody knows. */
  votes: JsonMap;
}

/**
 * Reads the questions of a reply, and waits for what their cards need to be drawn at once. Without a key for
 * their ids nobody asks for votes: a guest has none.
 */
export async function readQuestions(reply: JsonMap, idKey?: string): Promise<SolvedQuestions> {
  const questions = asList(reply.items).map(asMap);
  const ids = questions.flatMap((question) => asId(idKey && question[idKey]) ?? []);
  const [votes] = await Promise.all([
    withLimit(ExamApi.questionVotes(ids), VOTES_LIMIT).catch(() => ({})),
    preloadTexts(questions.flatMap(textsOf)),
  ]);
  // Explanations are opened later; their formulas are there by then.
  void preloadTexts(questions.map(({ explanation }) => asText(explanation)));
  return { questions, votes };
}

const textsOf = ({ stem, options }: JsonMap) =>
  [stem, ...asList(options).map((option) => asMap(option).text)].map(asText);
