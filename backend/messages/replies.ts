import { DAY, HOUR, MINUTE } from '../labels';
import { add } from '../records';
import type { World } from '../world';
import { addressed } from './campaigns/sending';

/** What a customer wrote to the service on WhatsApp. */
export interface Reply {
  id: number;
  /** None for a number that nobody knows. */
  name: string | null;
  phone: string;
  at: number;
  /** The message of ours that it answers. */
  original: string | null;
  /** What came in place of a text, such as a picture; its text is then a caption. */
  attachment: string | null;
  text: string;
  /** The last thing that was answered. */
  answer: string | null;
  answeredAt: number | null;
  /** Somebody found that it needs no answer. */
  handledAt: number | null;
}

export const isPending = ({ answeredAt, handledAt }: Reply): boolean =>
  answeredAt === null && handledAt === null;

/** Somebody writes, from a number that may be known, in answer to the last campaign that reached them. */
export function addReply(world: World, own: Pick<Reply, 'phone' | 'text'> & Partial<Reply>): Reply {
  return add<Reply>(world.replies, {
    name: world.people.find(({ mobile }) => mobile === own.phone)?.name ?? null,
    at: world.now(),
    original: own.original ?? answeredBy(world, own.phone),
    attachment: null,
    answer: null,
    answeredAt: null,
    handledAt: null,
    ...own,
  });
}

/** The campaign's message as it read there; its list tells from now on that they wrote back. */
function answeredBy(world: World, phone: string): string | null {
  for (const { message, recipients } of world.campaigns.toReversed()) {
    const one = recipients.find(
      ({ mobile, way, sentAt }) => mobile === phone && way === 'wa' && sentAt,
    );
    if (!one) continue;
    one.repliedAt ??= world.now();
    return addressed(message, one.name);
  }
  return null;
}

export function addDemoReplies(world: World): void {
  const now = world.now();
  const original = 'শুক্রবার রাত ৮টায় ব্যাংক মডেল টেস্ট। অ্যাপে ঢুকে নাম লেখান। Kelvano';
  const [student, second] = world.people;
  addReply(world, {
    phone: second!.mobile,
    text: 'ধন্যবাদ',
    original,
    at: now - 2 * DAY,
    handledAt: now - DAY,
  });
  addReply(world, {
    phone: '01711000021',
    text: 'টাকা পাঠিয়েছি, স্ক্রিনশট দিলাম',
    attachment: 'ছবি',
    at: now - 5 * HOUR,
  });
  addReply(world, {
    phone: student!.mobile,
    text: 'পরীক্ষাটা কি পরে আবার দেওয়া যাবে? শুক্রবার রাতে আমার ডিউটি আছে।',
    original,
    at: now - 12 * MINUTE,
  });
}
