import { asText, type JsonMap } from '../../util/parse';

/** A track of exams, as lists of all of them name it. */
export const trackLabel = ({ category, name }: JsonMap): string =>
  `${asText(category)} — ${asText(name)}`;
