import { asFlag, asInt, asList, asMap, asNum, asText, type JsonMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { readDecimal } from '../../../util/typed_number';

/** One of the two parts in which scripts are checked, with how far its teachers are. */
export interface ScriptPart {
  key: string;
  label: string;
  /** Also of teachers who are none any more: nobody has taken them out. */
  checkerIds: readonly number[];
  total: number;
  /** As it came: "3/8 · রহিম: বাকি 2". */
  progress: string;
}

export interface PartsInfo {
  enabled: boolean;
  /** Marks were given to parts: only their teachers still change. */
  locked: boolean;
  full: number;
  /** What the general part is worth, as it is typed. */
  generalMarks: string;
  parts: readonly ScriptPart[];
  recheck: JsonMap;
}

/** What somebody changes before it is saved. */
export interface PartsDraft {
  enabled: boolean;
  generalMarks: string;
  /** Who checks which part. */
  general: readonly number[];
  subjective: readonly number[];
}

/** The part's field, by its key in the record. */
export const fieldOf = (key: string) => (key === 'general' ? 'general' : 'subjective');

/** 12.5, and 40 without a point. */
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

/** What is left for the subject's part; null where nothing is. */
export function subjectiveMarks({ full }: PartsInfo, typed: string): number | null {
  const general = readDecimal(typed, null);
  return general !== null && general < full ? full - general : null;
}

/** As it is sent; null where the general part would be worth nothing, or all. */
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

/** Whether the record says what was sent, though no answer has come. */
export function hasArrived(record: JsonMap, sent: NonNullable<ReturnType<typeof sentParts>>) {
  const now = draftOf(readParts(record));
  return (
    now.enabled === sent.enabled &&
    (!sent.enabled || asNum(now.generalMarks) === sent.generalMarks) &&
    isSameThing(now.general, sent.generalIds) &&
    isSameThing(now.subjective, sent.subjectiveIds)
  );
}
