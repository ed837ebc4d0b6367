import { asText } from '../../util/parse';
import type { WrittenRecord } from '../written_record';

/** How the questions stand on the page: not at all, folded away, or one below the other. */
type QuestionPlace = 'none' | 'review' | 'optional' | 'plain';

/** The first that fits: what nobody needs is out of the way. */
export function questionPlace(record: WrittenRecord): QuestionPlace {
  const inPaper = record.generalMaxPages !== null && hasPaper(record);
  const saysNothing = isPaperOnly(record) || !record.canUpload;
  if (record.questions.length === 0) return 'none';
  if (inPaper && !hasQuestionPages(record) && saysNothing) return 'none';
  if (record.handedIn) return 'review';
  return inPaper ? 'optional' : 'plain';
}

export const hasQuestionPages = ({ questions }: WrittenRecord): boolean =>
  questions.some(({ pages }) => pages.length > 0);

const hasPaper = ({ paper, paperHidden }: WrittenRecord) => paper.length > 0 || paperHidden;

/** The one question of an exam whose questions all stand in the paper. */
const WHOLE_PAPER = 'পুরো প্রশ্নপত্র';

const isPaperOnly = (record: WrittenRecord) =>
  hasPaper(record) &&
  record.questions.length === 1 &&
  asText(record.questions[0]?.prompt).trim() === WHOLE_PAPER;
