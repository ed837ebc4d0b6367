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

/** As much of a question as finds it again. Longer ones don't fit into an address. */
const SEARCHED = 60;
/** So many pages at most are looked through for one question. */
const PAGES = 25;

/** A page of the bank's questions with these words, the newest first. */
export const searchBank = (words: string, page = 1) => {
  const search = cutText(words.trim().split('\n', 1)[0]!, SEARCHED);
  return QuestionsDeskApi.adminQuestions({ ...WHOLE_BANK, search }, page);
};

/** Asks for the question as it is now; nothing where it is gone. */
export type QuestionReader = () => Promise<RecordMap | undefined>;

/**
 * The backend tells no single question: it is read where it was opened from. `listed` asks for that list,
 * or the page of it that it stood on. Not there any more, it is looked for in the whole bank: by what it
 * asks, and by its options where somebody has put that otherwise.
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
