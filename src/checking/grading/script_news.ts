import { asId, asList, asMap, type JsonMap } from '../../util/parse';
import { hasSameMarks } from './entries';
import type { Held } from './held';

/** Why marks did not go out: something else is there than what their teacher has seen. */
export const NEWS = {
  photos: 'শিক্ষার্থী এর মধ্যে খাতার ছবি বদলেছেন — পাতাগুলো আবার দেখে নম্বর দিন।',
  marks: 'এই খাতায় এর মধ্যে অন্য নম্বর বসেছে — দেখে আবার জমা দিন।',
  sum: 'পাতায় লেখা নম্বর এর মধ্যে বদলেছে — নতুন মোট দেখে আবার জমা দিন।',
  /** Another student's answer is shown now. */
  gone: 'শিক্ষার্থী এর মধ্যে খাতার ছবি বদলেছেন — আগের উত্তরের নম্বর নেওয়া হয়নি।',
};

const pageIds = ({ pages }: JsonMap): string =>
  asList(pages)
    .map((page) => asId(asMap(page).id))
    .join();

/** What has become of a script since it was opened, apart from ink. */
export function newsOf(held: Held, script: JsonMap): 'photos' | 'marks' | null {
  if (pageIds(script) !== pageIds(held.record)) return 'photos';
  return hasSameMarks(held, script) ? null : 'marks';
}
