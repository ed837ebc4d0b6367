import {
  asFlag,
  asInt,
  asList,
  asMap,
  asNum,
  asRecords,
  asText,
  isMap,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';

/** The scripts of an exam, and who may have them. */
export interface ScriptList {
  rows: readonly RecordMap[];
  /** The teachers among whom the scripts are shared out, each with the number of their scripts. */
  pool: readonly RecordMap[];
  /** Everybody who may check scripts. */
  teachers: readonly RecordMap[];
  /** True where scripts belong to no teacher: whoever comes first takes one. */
  isShared: boolean;
  /** True where each script is checked in two parts by different teachers. */
  isInParts: boolean;
  /** The teacher who got the last second examination, by part. */
  lastExaminers: JsonMap;
}

export function readScripts(reply: JsonMap): ScriptList {
  const assign = asMap(reply.script_assign);
  return {
    rows: asRecords(reply.submissions),
    pool: asRecords(assign.people).filter(({ in_pool }) => in_pool !== false),
    teachers: asRecords(reply.checkers),
    isShared: asFlag(assign.shared),
    isInParts: asFlag(reply.part_mode),
    lastExaminers: asMap(reply.recheck_last),
  };
}

/** The explanation above the list, which depends on how the scripts are shared out. */
export function guidance({ isInParts, isShared, pool }: ScriptList): string {
  const all = 'খাতায় চাপুন — খাতাটা খুলে দাগ দিন ও নম্বর দিন; 🕘 = কে কী করেছেন। ';
  if (isInParts) {
    return `${all}খাতা দুই অংশে — দুই অংশই অনুমোদন পেলে খাতা দেখা শেষ। ⋮ চেপে অংশের শিক্ষক বদলান বা ২য় পরীক্ষকের কাছে পাঠান।`;
  }
  if (pool.length === 0) return `${all}কোনো শিক্ষক বাছা নেই — শুধু অ্যাডমিন খাতা দেখতে পারেন।`;
  if (isShared) {
    return `${all}বাছা শিক্ষকেরা সবাই সব খাতা দেখেন; "দেখেছেন" = কে দেখলেন, পাতার হিসাব = কটা পাতা কে দেখেছেন। দেখা শেষ খাতায় ⋮ চেপে ২য় পরীক্ষক।`;
  }
  return pool.length > 1
    ? `${all}⇄ চেপে অন্য শিক্ষককে দিন; দেখা শেষ খাতায় ⋮ চেপে ২য় পরীক্ষক।`
    : `${all}একজনই শিক্ষক বাছা আছেন — সব খাতা তাঁর কাছে। দেখা শেষ খাতায় ⋮ চেপে ২য় পরীক্ষক।`;
}

/** A script's student in a heading: "রহিম", with quotation marks. */
export const quotedName = ({ id, name }: RecordMap): string => `"${asText(name) || `খাতা #${id}`}"`;

export const isReturned = ({ status }: JsonMap): boolean => status === 'RETURNED';

const partsOf = ({ parts }: JsonMap): JsonMap[] => asList(parts).filter(isMap);

const isSecond = ({ round }: JsonMap): boolean => asInt(round) === 2;

const isLeft = ({ approved }: JsonMap): boolean => !asFlag(approved);

/** The parts that wait for a second examiner. */
export const secondLeft = (row: JsonMap): JsonMap[] =>
  partsOf(row).filter((part) => isSecond(part) && isLeft(part));

/** The row as the list shows it. */
export function shownRow({ pool }: ScriptList, row: RecordMap): JsonMap {
  const parts = partsOf(row);
  // The parts are hidden where a single teacher has marked the whole script: the row names them already.
  const isAlone = parts.length === 1 && parts[0]!.part === 'all' && !isSecond(parts[0]!);
  const isNobodys = pool.length === 0 && row.checked_by_name == null;
  return {
    ...row,
    label: asText(row.name) || '—',
    ...(isAlone && { parts: [] }),
    ...(isNobodys && { assigned_name: null }),
  };
}

/** What can be done with a script, besides opening it. */
export interface ScriptChoices {
  canRecheck: boolean;
  /** Whether a second examination can be cancelled: it has been asked for, and isn't done yet. */
  canCancel: boolean;
  /** The parts that can be given to another teacher. */
  movable: readonly JsonMap[];
  /** Whether the whole script can be given to another teacher. */
  canMove: boolean;
}

const UNFINISHED: readonly unknown[] = ['SUBMITTED', 'READING', 'READY', 'CHECKING', 'RETURNED'];

export function choicesFor(list: ScriptList, row: RecordMap): ScriptChoices {
  const parts = partsOf(row);
  const isUnfinished = UNFINISHED.includes(row.status);
  const canCancel = secondLeft(row).length > 0;
  const isMarked =
    row.status === 'CHECKED' ||
    row.status === 'PUBLISHED' ||
    (row.status === 'CHECKING' && canCancel);
  return {
    canRecheck: isMarked && row.awarded_marks != null && partsToRecheck(list, row).length > 0,
    canCancel,
    movable:
      list.isInParts && isUnfinished
        ? parts.filter((part) => asInt(part.round) === 1 && isLeft(part))
        : [],
    canMove: !list.isInParts && !list.isShared && list.pool.length > 1 && isUnfinished,
  };
}

/** A part that can get a second examination. */
export interface PartToRecheck {
  key: string;
  label: string;
  /** The teacher who has marked it. */
  firstId: number | null;
  /** The teacher who is chosen at first. */
  startId: number | null;
}

const PARTS = new Map([
  ['general', 'সাধারণ অংশ'],
  ['subjective', 'বিষয়ভিত্তিক অংশ'],
  ['all', 'পুরো খাতা'],
]);

export function partsToRecheck(list: ScriptList, row: RecordMap): PartToRecheck[] {
  const parts = partsOf(row);
  const first = parts.filter((part) => !isSecond(part));
  // A script that was marked before the exam got two parts can only be examined as a whole.
  const isWhole = !list.isInParts || first.some(({ part }) => part === 'all');
  return (isWhole ? ['all'] : ['general', 'subjective'])
    .filter((key) => !parts.some((part) => isSecond(part) && part.part === key))
    .map((key) => {
      const firstId = asInt(first.find(({ part }) => part === key)?.checker_id);
      const lastId = asNum(list.lastExaminers[key]);
      const canStart = lastId !== firstId && list.teachers.some(({ id }) => id === lastId);
      return { key, label: PARTS.get(key)!, firstId, startId: canStart ? lastId : null };
    });
}
