import { asMap, asRecords, asText, type JsonMap, type RecordMap } from '../../util/parse';

/** The prompt of the one question of an exam whose questions all stand in its paper. */
export const WHOLE_PAPER = 'পুরো প্রশ্নপত্র';

/** Its marks are those of the whole paper. */
export const isWholePaper = ({ prompt }: JsonMap): boolean => asText(prompt).trim() === WHOLE_PAPER;

/**
 * How an exam is taken: "MCQ", "WRITTEN" or "MIXED". Where nobody has said, nothing is written. Some
 * readers of the record mean something else by a missing mode: they read it themselves.
 */
export const modeIn = (record: JsonMap | null): string =>
  asText(asMap(record?.event).mode) || 'MCQ';

export const questionsIn = (record: JsonMap | null): RecordMap[] => asRecords(record?.questions);

/** The files of the question paper. */
export const paperIn = (record: JsonMap | null): RecordMap[] => asRecords(record?.paper);
