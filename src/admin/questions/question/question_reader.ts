import { type BankFilter, QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { asInt, asList, asMap, asRecords, asText, type RecordMap } from '../../../util/parse';
import { cutText } from '../../../util/text';

export const WHOLE_BANK: BankFilter = {
  subjectId: null,
  topicId: null,
  search: '',
  difficulty: null,
  tag: null,
};

/** How many characters of a question are searched for. More wouldn't fit into an address. */
const SEARCHED = 60;
/** How many pages of the bank are looked through at most for one question. */
const PAGES = 25;

/** A page of the bank's questions with these words, the newest first. */
export const searchBank = (words: string, page = 1) => {
  const search = cutText(words.trim().split('\n', 1)[0]!, SEARCHED);
  return QuestionsDeskApi.adminQuestions({ ...WHOLE_BANK, search }, page);
};

/** Reads the question as it is now; undefined where it has been deleted. */
export type QuestionReader = () => Promise<RecordMap | undefined>;

/**
 * Reads one question. The backend has no request for a single one, so it is looked for in the list from which
 * it was opened, which `listed` asks for; then in the whole bank by its text; and then by its options, as its
 * text may have been changed.
 */
export const questionReader =
  (question: RecordMap, listed: () => Promise<unknown>): QuestionReader =>
  async () => {
    const isIt = ({ id }: RecordMap) => id === question.id;
    const found = asRecords(await listed()).find(isIt);
    if (found) return found;
    const options = asList(question.options).map((option) => asText(asMap(option).text));
    for (const words of [asText(question.stem), options.join(' ')]) {
      for (let page = 1, last = 1; words.trim() && page <= last; page++) {
        const reply = await searchBank(words, page);
        const question = asRecords(reply.data).find(isIt);
        if (question) return question;
        last = Math.min(asInt(reply.last_page) ?? 1, PAGES);
      }
    }
    return undefined;
  };
