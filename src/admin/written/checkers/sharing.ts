import {
  asFlag,
  asInt,
  asList,
  asMap,
  asRecords,
  asText,
  isMap,
  type JsonMap,
} from '../../../util/parse';

/** How scripts reach their teachers, and what each of them has. */
export interface Sharing {
  /** Every teacher may open every script; otherwise each script is one teacher's. */
  isShared: boolean;
  explanation: string;
  /** A line for each teacher who has scripts, or gets some. */
  people: readonly { id: number; line: string }[];
  /** A line about the scripts that nobody has; null where there are none. */
  unassigned: string | null;
  /** Whether scripts can be shared out anew: that takes two teachers at least. */
  canEvenOut: boolean;
}

const count = (value: unknown): string => asText(value) || '0';

export function readSharing(record: JsonMap): Sharing {
  const assign = asMap(record.script_assign);
  const isShared = asFlag(assign.shared);
  const unassigned = asInt(assign.unassigned) ?? 0;
  const lineOn = ({ name, scripts, pending, done, in_pool }: JsonMap): string => {
    const work = isShared
      ? `টি খাতায় হাত দিয়েছেন · শেষ করেছেন ${count(done)}`
      : `টি খাতা · বাকি ${count(pending)}`;
    const gone = in_pool === false ? ' (তালিকায় আর নেই)' : '';
    return `• ${asText(name)} — ${count(scripts)} ${work}${gone}`;
  };
  return {
    isShared,
    explanation: explain(assign, isShared),
    people: asRecords(assign.people).map((one) => ({ id: one.id, line: lineOn(one) })),
    unassigned:
      unassigned < 1
        ? null
        : isShared
          ? `এখনো কেউ হাত দেননি: ${unassigned} টি খাতা`
          : `কোনো শিক্ষকের ভাগে নেই: ${unassigned} টি খাতা (অ্যাডমিন দেখতে পারেন)`,
    canEvenOut: !isShared && asList(assign.pool).length >= 2,
  };
}

function explain({ source, course }: JsonMap, isShared: boolean): string {
  const title = isMap(course) ? `"${asText(course.title)}"` : '';
  if (isShared && (source === 'course' || source === 'exam')) {
    const who = source === 'course' ? `কোর্স ${title}-এর` : 'এই পরীক্ষায় বাছা';
    return `${who} শিক্ষকেরা সবাই সব খাতা দেখতে পারেন — কারও নামে ভাগ হয় না। কেউ খাতা খুললে বাকিরা "অমুক এখন দেখছেন" দেখেন; দেখা শেষে খাতার পাশে লেখা থাকে কে দেখেছেন, আর অর্ধেক দেখা খাতায় কটা পাতা বাকি।`;
  }
  if (source === 'course') {
    return `কোর্স ${title}-এর শিক্ষকেরা দেখবেন। খাতা জমা পড়লেই নিজে থেকে যাঁর হাতে সবচেয়ে কম খাতা, তাঁর কাছে যায়। শিক্ষক শুধু নিজের ভাগের খাতাই পান।`;
  }
  if (source === 'exam') {
    return 'শুধু এই পরীক্ষার জন্য আলাদা শিক্ষক বাছা আছে (কোর্সের তালিকা এখানে খাটে না)। খাতা নিজে থেকে এঁদের মধ্যে সমান ভাগ হয়।';
  }
  if (source === 'question') {
    return 'এই পরীক্ষায় প্রশ্ন ধরে শিক্ষক ভাগ করা আছে (পুরনো নিয়ম) — নিচের কার্ডে। খাতা ধরে ভাগ চাইলে ওখান থেকে সব প্রশ্নের ভাগ তুলে দিন।';
  }
  const orCourse = isMap(course)
    ? ` (বা কোর্স ${title}-এর পাতায় একবার — কোর্সের সব লিখিত পরীক্ষায় খাটে)`
    : '';
  return `এখনো কোনো শিক্ষক বাছা হয়নি — শিক্ষকেরা এই পরীক্ষার খাতা পাচ্ছেন না, শুধু অ্যাডমিন দেখতে পারেন। উপরের "লিখিত পরীক্ষার নিয়ম" কার্ডে শিক্ষক বাছুন${orCourse}।`;
}
