import { asFlag, asInt, asList, asMap, asNum, asText, type JsonMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { readDecimal } from '../../../util/typed_number';

/** One of the two parts of each script, with its teachers and their progress. */
export interface ScriptPart {
  key: string;
  label: string;
  /** The teachers of the part, also those who are no longer teachers: they stay until somebody removes them. */
  checkerIds: readonly number[];
  total: number;
  /** The progress in words: "3/8 · রহিম: বাকি 2". */
  progress: string;
}

export interface PartsInfo {
  enabled: boolean;
  /** True once parts have been marked: from then on only their teachers can be changed. */
  locked: boolean;
  full: number;
  /** The marks of the general part, as they are typed. */
  generalMarks: string;
  parts: readonly ScriptPart[];
  recheck: JsonMap;
}

/** The changes in the form. */
export interface PartsDraft {
  enabled: boolean;
  generalMarks: string;
  /** The ids of each part's teachers. */
  general: readonly number[];
  subjective: readonly number[];
}

/** The part's field, by its key in the record. */
export const fieldOf = (key: string) => (key === 'general' ? 'general' : 'subjective');

/** Marks as they are shown: "12.5", and "40" without a decimal point. */
export const shownMarks = (marks: number): string => String(Math.round(marks * 100) / 100);

export function readParts(record: JsonMap): PartsInfo {
  const { enabled, locked, full, general_marks: marks, parts, recheck } = asMap(record.parts);
  const all = asNum(full) ?? 0;
  const half = all > 0 ? shownMarks(Math.trunc(all / 2)) : '';
  return {
    enabled: asFlag(enabled),
    locked: asFlag(locked),
    full: all,
    generalMarks: typeof marks === 'number' ? shownMarks(marks) : half,
    parts: asList(parts).map(asMap).map(readPart),
    recheck: asMap(recheck),
  };
}

const readPart = ({ key, label, checker_ids, total, done, people }: JsonMap): ScriptPart => ({
  key: asText(key),
  label: asText(label),
  checkerIds: asList(checker_ids).flatMap((id) => asInt(id) ?? []),
  total: asNum(total) ?? 0,
  progress: [
    `${asText(done) || 0}/${asText(total)}`,
    ...asList(people)
      .map(asMap)
      .map(({ name, pending }) => `${asText(name)}: বাকি ${asText(pending) || 0}`),
  ].join(' · '),
});

export function draftOf({ enabled, generalMarks, parts }: PartsInfo): PartsDraft {
  const picks = (of: string) => parts.find(({ key }) => key === of)?.checkerIds ?? [];
  return { enabled, generalMarks, general: picks('general'), subjective: picks('subjective') };
}

/** The marks that are left for the subject's part; null where none are. */
export function subjectiveMarks({ full }: PartsInfo, typed: string): number | null {
  const general = readDecimal(typed, null);
  return general !== null && general < full ? full - general : null;
}

/** The request that saves the parts; null where the general part would have no marks, or all. */
export function sentParts(info: PartsInfo, draft: PartsDraft) {
  const { enabled, generalMarks } = info.locked ? info : draft;
  const general = enabled ? readDecimal(generalMarks, null) : null;
  if (enabled && (general === null || general <= 0 || general >= info.full)) return null;
  return {
    enabled,
    generalMarks: general,
    generalIds: draft.general,
    subjectiveIds: draft.subjective,
  };
}

/** Whether the record shows these parts, for finding out after a lost answer. */
export function hasArrived(record: JsonMap, sent: NonNullable<ReturnType<typeof sentParts>>) {
  const now = draftOf(readParts(record));
  return (
    now.enabled === sent.enabled &&
    (!sent.enabled || asNum(now.generalMarks) === sent.generalMarks) &&
    isSameThing(now.general, sent.generalIds) &&
    isSameThing(now.subjective, sent.subjectiveIds)
  );
}
