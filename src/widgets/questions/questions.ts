import { preloadTexts } from '../../question_text/formulas';
import { asList, asMap, asText, type JsonMap } from '../../util/parse';

/** Each with its place in the list, by which people who hear the page know its card. */
export const numbered = <Q extends JsonMap>(questions: readonly Q[]): Q[] =>
  questions.map((question, at) => ({ ...question, index: at + 1 }));

/** Waits for what the cards of these questions need to be drawn at once. Never fails. */
export const preloadCards = (questions: readonly JsonMap[]): Promise<void> =>
  preloadTexts(
    questions.flatMap(({ stem, options, explanation }) =>
      [stem, explanation, ...asList(options).map((option) => asMap(option).text)].map(asText),
    ),
  );
