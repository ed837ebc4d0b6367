import { asId, asList, asMap, asText } from '../util/parse';

export interface Option {
  readonly id: number | null;
  readonly text: string;
}

export interface Question {
  readonly id: number | null;
  readonly stem: string;
  readonly options: readonly Option[];
}

/** The questions of a reply, read once, so that drawing a card reads nothing. */
export function readQuestions(list: unknown): Question[] {
  return asList(list)
    .map(asMap)
    .map((question) => ({
      id: asId(question.id),
      stem: asText(question.stem),
      options: asList(question.options)
        .map(asMap)
        .map((option) => ({ id: asId(option.id), text: asText(option.text) })),
    }));
}
