import { asNum, asText, type JsonMap } from '../../../util/parse';

/** A question of the record that is what was sent: marks of 0 may come back as none. */
export const isAsSent = (question: JsonMap, sent: JsonMap): boolean =>
  asText(question.prompt).trim() === asText(sent.prompt).trim() &&
  (asNum(question.marks) ?? 0) === (asNum(sent.marks) ?? 0);
