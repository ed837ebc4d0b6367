import { asFlag, asId, asList, asMap, type JsonMap } from '../../util/parse';
import { hasSameMarks } from './entered_marks';
import type { HeldItem } from './held_item';

/** Why marks did not go out: something else is there than what their teacher has seen. */
export const NEWS = {
  photos: 'শিক্ষার্থী এর মধ্যে খাতার ছবি বদলেছেন — পাতাগুলো আবার দেখে নম্বর দিন।',
  marks: 'এই খাতায় এর মধ্যে অন্য নম্বর বসেছে — দেখে আবার জমা দিন।',
  closed: 'এই খাতায় আপনার দেখার আর কিছু বাকি নেই — এইমাত্র দেওয়া নম্বর নেওয়া হয়নি।',
  sum: 'পাতায় লেখা নম্বর এর মধ্যে বদলেছে — নতুন মোট দেখে আবার জমা দিন।',
  /** Another student's answer is shown now. */
  gone: 'শিক্ষার্থী এর মধ্যে খাতার ছবি বদলেছেন — আগের উত্তরের নম্বর নেওয়া হয়নি।',
};

const pageIds = ({ pages }: JsonMap): string =>
  asList(pages)
    .map((page) => asId(asMap(page).id))
    .join();

/** What has become of a script since it was opened, apart from ink. */
export function newsOf(held: HeldItem, script: JsonMap): 'photos' | 'closed' | 'marks' | null {
  if (pageIds(script) !== pageIds(held.record)) return 'photos';
  if (hasSameMarks(held, script)) return null;
  return asFlag(script.readonly) ? 'closed' : 'marks';
}
