import { needMap } from '../api/shape';
import { steadyNow } from '../device/steady_clock';
import { readIso } from '../util/dates';
import { bn } from '../util/digits';
import {
  asFlag,
  asInt,
  asList,
  asMap,
  asRecords,
  asText,
  isMap,
  type JsonMap,
  type RecordMap,
} from '../util/parse';

/** One answer slot, with the pages that were sent for it alone. */
export type WrittenQuestion = RecordMap & { pages: RecordMap[] };

/** When this student stops writing, and until when photos are taken. */
export interface WrittenTimes {
  endsAt: Date;
  deadline: Date;
  graceMins: number;
  /** The script came back for other photos: all that counts now is the deadline. */
  isReturned?: boolean;
}

/** Whose pages a photo joins: a question's, or those of the whole script. */
export type Place = number | null;

/** A written exam as the backend last told of it, for this student. */
export interface WrittenRecord {
  /** What is only shown stays as it came. */
  event: JsonMap;
  questions: WrittenQuestion[];
  paper: JsonMap[];
  answerKey: JsonMap[];
  /** Pages of the whole script, in order. */
  generalPages: RecordMap[];
  /** How many there may be; null where every question has its own pages only. */
  generalMaxPages: number | null;
  submission: JsonMap | null;
  /** Of the whole script. */
  pagesCount: number;
  needsStart: boolean;
  paperHidden: boolean;
  closed: boolean;
  /** The writing was over when this was told, and only photos are left to send. */
  isGrace: boolean;
  /** Null where there is no clock. */
  times: WrittenTimes | null;
  /** The backend's clock minus the steady one. */
  ahead: number;
  handedIn: boolean;
  /** Pages may come and go, and the script can be handed in. */
  canUpload: boolean;
}

const GRACE_MINS = 10;

/** `arrived` is when the reply came, by the steady clock. */
export function readWrittenRecord(reply: JsonMap, arrived = steadyNow()): WrittenRecord {
  const event = needMap(reply.event, 'event');
  const submission = isMap(reply.submission) ? reply.submission : null;
  const closed = asFlag(event.closed);
  const upload = submission?.can_upload;
  const handedIn = upload != null && upload !== true;
  // Where the backend doesn't tell the time, the device does.
  const now = readIso(event.server_now)?.getTime() ?? Date.now();
  const isReturned = submission?.status === 'RETURNED';
  const times = timesOf(event);
  return {
    event,
    questions: asRecords(reply.questions).map((question) => ({
      ...question,
      pages: asRecords(question.pages),
    })),
    paper: asList(reply.paper).map(asMap),
    answerKey: asList(asMap(reply.answer_key).files).map(asMap),
    generalPages: asRecords(reply.general_pages),
    generalMaxPages: asInt(reply.general_max_pages),
    submission,
    pagesCount: asInt(submission?.pages_count) ?? 0,
    needsStart: asFlag(event.needs_start),
    paperHidden: asFlag(event.paper_hidden),
    closed,
    isGrace: !isReturned && times !== null && now >= times.endsAt.getTime(),
    times: times && (isReturned ? { ...times, isReturned } : times),
    ahead: now - arrived,
    handedIn,
    canUpload: !closed && !handedIn,
  };
}

function timesOf(event: JsonMap): WrittenTimes | null {
  const endsAt = readIso(event.ends_at);
  const deadline = readIso(event.upload_deadline);
  const graceMins = asInt(event.grace_mins) ?? GRACE_MINS;
  return endsAt && deadline && { endsAt, deadline, graceMins };
}

export const pagesAt = (record: WrittenRecord, place: Place): readonly RecordMap[] =>
  place === null
    ? record.generalPages
    : (record.questions.find(({ id }) => id === place)?.pages ?? []);

/** Wherever photos may belong, as far as is known. */
export const placesOf = (record: WrittenRecord | null): Place[] => [
  null,
  ...(record?.questions ?? []).map(({ id }) => id),
];

/** All pages of the script, by their numbers. */
export const allPages = (record: WrittenRecord): number[] =>
  placesOf(record).flatMap((place) => pagesAt(record, place).map(({ id }) => id));

/** A record with one page more. */
export function withPage(record: WrittenRecord, place: Place, page: RecordMap): WrittenRecord {
  const pagesCount = record.pagesCount + 1;
  const last = { page_no: pagesCount, ...page };
  if (place === null) {
    return { ...record, pagesCount, generalPages: [...record.generalPages, last] };
  }
  const questions = record.questions.map((question) =>
    question.id === place ? { ...question, pages: [...question.pages, last] } : question,
  );
  return { ...record, pagesCount, questions };
}

/** Why a script takes no photos any more. */
export const lateReason = ({ handedIn }: WrittenRecord): string =>
  handedIn ? 'খাতা জমা হয়ে গেছে' : 'খাতা জমার সময় শেষ';

/** What who sits the exam reads when the writing ends later than they knew; null where it doesn't. */
export function moreTime(before: WrittenRecord | null, now: WrittenRecord): string | null {
  const [old, end] = [before, now].map((record) =>
    record?.canUpload && !record.needsStart ? record.times?.endsAt.getTime() : undefined,
  );
  if (!old || !end || end <= old) return null;
  return `পরীক্ষার সময় ${bn(Math.max(1, Math.round((end - old) / 60_000)))} মিনিট বাড়ানো হয়েছে।`;
}

/** Until when photos are taken, in the backend's words. It stays on one line. */
export const deadlineOf = (event: JsonMap): string =>
  asText(event.upload_deadline_label).replaceAll(' ', '\u00a0') || '—';

/** The grace as it came. */
export const graceOf = (event: JsonMap): string => asText(event.grace_mins) || String(GRACE_MINS);
