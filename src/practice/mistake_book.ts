/*
 * Turns the backend's answer about mistakes into typed groups, and decides which questions a
 * filter lets through.
 */
import { asFlag, asId, asInt, asList, asMap, asText, type JsonMap } from '../util/parse';
import { numbered } from '../widgets/questions/questions';

/** Which mistakes are shown or asked again. */
export type Mistakes = 'all' | 'wrong' | 'blank';

/** The mistakes of one exam. */
export interface Group {
  /** None for what belongs to no exam. */
  examEventId: number | null;
  title: string;
  date: string;
  questions: JsonMap[];
}

/**
 * The counts are taken as sent, not added up from the groups.
 */
export interface MistakeBook {
  total: number;
  wrong: number;
  blank: number;
  groups: Group[];
}

/**
 * A count that cannot be read becomes 0. Questions are numbered within their own group.
 */
export const readBook = ({ total, wrong, blank, groups }: JsonMap): MistakeBook => ({
  total: asInt(total) ?? 0,
  wrong: asInt(wrong) ?? 0,
  blank: asInt(blank) ?? 0,
  groups: asList(groups)
    .map(asMap)
    .map((group) => ({
      examEventId: asId(group.exam_event_id),
      title: asText(group.title),
      date: asText(group.date_label),
      questions: numbered(asList(group.questions).map(asMap)),
    })),
});

export const isBlank = ({ is_blank }: JsonMap): boolean => asFlag(is_blank);

/**
 * For "wrong", a blank question compares true with false and is left out.
 */
export const isWanted = (question: JsonMap, filter: Mistakes): boolean =>
  filter === 'all' || isBlank(question) === (filter === 'blank');
