/*
 * Makes notices, supplies the demo ones and serves them to the signed-in person. `notice` holds
 * the defaults, and both `sendNotice` and `demoNotices` build on it. The requests share `mine`,
 * which picks the notices meant for the asker. Reading adds that person's id to `readBy`, so a
 * single notice to everybody can be read for one person and unread for another.
 */
import { DAY, HOUR } from '../labels';
import { type Asked, family, signedIn } from '../request';
import type { World } from '../world';

export interface Notice {
  id: number;
  title: string;
  body: string;
  /** 'LIVE_QUIZ' for the automatic notice of a live exam, 'BROADCAST' for a written one. */
  type: string;
  /**
   * Milliseconds since the epoch, as `new Date` takes them.
   */
  createdAt: number;
  /** Whom it is for; nobody's own is everybody's. */
  personId: number | null;
  writtenExamId: number | null;
  readBy: number[];
}

type News = Pick<Notice, 'title' | 'body' | 'createdAt'> & Partial<Notice>;

/**
 * `news` is spread last, so its fields win over the defaults; a notice without a `readBy` of its
 * own gets a new array.
 */
export const notice = (id: number, news: News): Notice => ({
  id,
  type: 'BROADCAST',
  personId: null,
  writtenExamId: null,
  readBy: [],
  ...news,
});

/** Tells somebody, or everybody, something new. */
export const sendNotice = (world: World, news: Omit<News, 'createdAt'>): void => {
  // Ids follow the length of the list: after the four demo notices comes 5. They stay unique as
  // long as no notice is removed.
  world.notices.push(notice(world.notices.length + 1, { ...news, createdAt: world.now() }));
};

/** Two of them are still unread by everybody. */
export function demoNotices(now: number): Notice[] {
  // Notices 1 and 2 hold this same array, so an id added through one is there for the other as
  // well.
  const everybody = [1, 2, 3, 4];
  return [
    notice(1, {
      title: 'Kelvano-তে স্বাগতম',
      body: 'পরীক্ষা, ফলাফল আর নতুন কোর্সের খবর এখানেই পাবেন।',
      createdAt: now - 40 * DAY,
      readBy: everybody,
    }),
    notice(2, {
      title: 'শুক্রবার রাতে সার্ভারের কাজ',
      body: 'শুক্রবার রাত ২টা থেকে ৪টা পর্যন্ত অ্যাপ বন্ধ থাকতে পারে। ওই সময়ে কোনো পরীক্ষা রাখা হয়নি।',
      createdAt: now - 6 * DAY,
      readBy: everybody,
    }),
    notice(3, {
      title: 'বিসিএস প্রিলিমিনারির নতুন রুটিন',
      body: 'আগামী দুই মাসের মডেল টেস্টের রুটিন দেওয়া হয়েছে। পরীক্ষার পাতা থেকে দেখে নিন।',
      createdAt: now - 27 * HOUR,
    }),
    notice(4, {
      title: 'লাইভ কুইজ: পাঁচ মিনিটের কুইজ',
      body: 'এখনই শুরু হয়েছে, আজ সারা দিন খোলা।',
      type: 'LIVE_QUIZ',
      createdAt: now - 2 * HOUR,
    }),
  ];
}

/** What the bell shows. */
export const notifications = family();

const mine = (c: Asked) => {
  const me = signedIn(c);
  // A notice for person 2 matches only when 2 asks; one with null takes the asker's id and matches
  // whoever asks.
  const notices = c.var.world.notices.filter(({ personId }) => (personId ?? me.id) === me.id);
  return { me, notices };
};

notifications.get('/notifications', (c) => {
  const { me, notices } = mine(c);
  const newestFirst = notices.toSorted((a, b) => b.createdAt - a.createdAt);
  return c.json({
    items: newestFirst.map((notice) => ({
      id: notice.id,
      title: notice.title,
      body: notice.body,
      type: notice.type,
      created_at: new Date(notice.createdAt).toISOString(),
      is_read: notice.readBy.includes(me.id),
      written_exam_id: notice.writtenExamId,
    })),
  });
});

notifications.get('/notifications/unread-count', (c) => {
  const { me, notices } = mine(c);
  return c.json({ unread: notices.filter(({ readBy }) => !readBy.includes(me.id)).length });
});

notifications.post('/notifications/read', (c) => {
  const { me, notices } = mine(c);
  // The check keeps an id from being added again when the request is repeated.
  for (const { readBy } of notices) if (!readBy.includes(me.id)) readBy.push(me.id);
  return c.json({});
});
