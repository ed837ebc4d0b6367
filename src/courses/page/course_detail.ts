import { bnMoney } from '../../util/money';
import { asFlag, asInt, asList, asRecords, type JsonMap, type RecordMap } from '../../util/parse';

/** A course as its page shows it to this person. */
export interface CourseDetail {
  /** As it came: the cards and sheets of the page read more of it. */
  course: RecordMap;
  /** The person has it: its exams, papers and results are open. */
  unlocked: boolean;
  /** A combined package that is still to be bought, or has nothing besides its members. */
  isPackage: boolean;
  price: number;
  running: RecordMap[];
  upcoming: RecordMap[];
  archive: RecordMap[];
  /** The seats that the person has bought. */
  seatCount: number;
}

/** Null for a reply that tells of no course. */
export function readCourseDetail(id: number, reply: JsonMap): CourseDetail | null {
  if (Object.keys(reply).length === 0) return null;
  const unlocked = asFlag(reply.unlocked);
  const hasOwn = (asInt(reply.exam_count) ?? 0) > 0 || asList(reply.materials).length > 0;
  const exams = (list: unknown) => asRecords(list).map(inCourse);
  return {
    course: { ...reply, id },
    unlocked,
    isPackage: asFlag(reply.is_bundle) && !(unlocked && hasOwn),
    price: asInt(reply.price) ?? 0,
    running: exams(reply.running),
    upcoming: exams(reply.upcoming),
    archive: exams(reply.archive),
    seatCount: asInt(reply.my_seat_count) ?? 0,
  };
}

/** An exam as its course shows it: whoever has the course may take it, premium or not. */
const inCourse = (exam: RecordMap): RecordMap => ({ ...exam, unlocked: true, is_premium: false });

/** What a package saves against its members bought apart; empty where it saves nothing. */
export function savingLine(plan: JsonMap): string {
  const apart = asInt(plan.parts_total) ?? 0;
  const price = asInt(plan.price) ?? 0;
  if (price >= apart) return '';
  return `আলাদা কিনলে ${bnMoney(apart)} — একসাথে নিলে ${bnMoney(apart - price)} সাশ্রয়`;
}
