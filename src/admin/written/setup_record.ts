import { asMap, asRecords, asText, type JsonMap, type RecordMap } from '../../util/parse';

/** The text of the single question that stands for a whole uploaded paper. */
export const WHOLE_PAPER = 'পুরো প্রশ্নপত্র';

/** Whether a question stands for the whole paper. */
export const isWholePaper = ({ prompt }: JsonMap): boolean => asText(prompt).trim() === WHOLE_PAPER;

/**
 * An exam's mode: "MCQ", "WRITTEN" or "MIXED". A missing one counts as "MCQ"; `readRules` takes it for
 * "WRITTEN".
 */
export const modeIn = (record: JsonMap | null): string =>
  asText(asMap(record?.event).mode) || 'MCQ';

export const questionsIn = (record: JsonMap | null): RecordMap[] => asRecords(record?.questions);

/** The files of the question paper. */
export const paperIn = (record: JsonMap | null): RecordMap[] => asRecords(record?.paper);
