/*
 * Turns a stored offer into the values that a form edits, and those values back into the body to
 * be sent. `draftOf` fills in defaults for what is absent or unreadable, while `offerBody` trims
 * and checks, and throws a Refusal that names the field for a missing title or a bad goal. The
 * goal stays a string in the draft, so half-typed input survives until it is checked.
 */
import { isoDay, readIso, type TimeOfDay, twoDigits } from '../../../util/dates';
import { Refusal } from '../../../util/failure';
import { asInt, asText, type JsonMap } from '../../../util/parse';
import { readWhole } from '../../../util/typed_number';

/** An offer as somebody edits it. */
export interface OfferDraft {
  title: string;
  gift: string;
  details: string;
  goal: string;
  status: string;
  examId: number | null;
  date: Date | null;
  /**
   * Set even where there is no date: a missing or unreadable start becomes 10:00.
   */
  time: TimeOfDay;
  remindsDayBefore: boolean;
  remindsSameDay: boolean;
  hoursBefore: number;
  dayBeforeText: string;
  sameDayText: string;
}

/**
 * Called without an offer, it gives the draft of a new one. `!== false` leaves both reminders on
 * unless they were stored as off, and `??` lets a stored 0 hours stand where `||` would make it 2.
 */
export const draftOf = (offer: JsonMap = {}): OfferDraft => ({
  title: asText(offer.title),
  gift: asText(offer.gift),
  details: asText(offer.details),
  goal: asText(offer.goal),
  status: asText(offer.status) || 'OPEN',
  examId: asInt(offer.exam_event_id),
  date: readIso(offer.exam_date),
  time: readTime(offer.start_time) ?? { hour: 10, minute: 0 },
  remindsDayBefore: offer.remind_day_before !== false,
  remindsSameDay: offer.remind_same_day !== false,
  hoursBefore: asInt(offer.remind_hours_before) ?? 2,
  dayBeforeText: asText(offer.remind1_text),
  sameDayText: asText(offer.remind2_text),
});

function readTime(value: unknown): TimeOfDay | null {
  // The pattern isn't tied to the end of the text, so '09:05:00' also gives 9 and 5.
  const [, hour, minute] = /^(\d{1,2}):(\d{2})/.exec(asText(value)) ?? [];
  const time = { hour: Number(hour), minute: Number(minute) };
  // Without a match both numbers are NaN, and NaN < 24 is false, so unreadable text ends as null
  // here together with '25:00'.
  return time.hour < 24 && time.minute < 60 ? time : null;
}

/** What is sent, or a refusal. Only an offer that exists has a status to change. */
export function offerBody(draft: OfferDraft, isNew: boolean): JsonMap {
  const { date, time } = draft;
  const title = draft.title.trim();
  if (!title) throw new Refusal('অফারের নাম লিখুন।', 'offer-title');
  // A missing date goes out as null and 9:05 as '09:05'. For a new offer the last spread is of
  // `false`, which adds no `status` key at all.
  return {
    title,
    gift: draft.gift.trim(),
    details: draft.details.trim(),
    goal: readGoal(draft.goal.trim()),
    exam_event_id: draft.examId,
    exam_date: date && isoDay(date),
    start_time: `${twoDigits(time.hour)}:${twoDigits(time.minute)}`,
    remind_day_before: draft.remindsDayBefore,
    remind_same_day: draft.remindsSameDay,
    remind_hours_before: draft.hoursBefore,
    remind1_text: draft.dayBeforeText.trim(),
    remind2_text: draft.sameDayText.trim(),
    ...(!isNew && { status: draft.status }),
  };
}

function readGoal(typed: string): number | null {
  // An empty goal is allowed and is sent as null.
  if (!typed) return null;
  const goal = readWhole(typed, null);
  // Testing for truth turns down 0 together with the null of unreadable text; '৫০০' comes back as
  // 500.
  if (goal) return goal;
  throw new Refusal('লক্ষ্যটা পূর্ণসংখ্যায় লিখুন (যেমন ৫০০), নয়তো খালি রাখুন।', 'offer-goal');
}
