import { type Asked, askedNow, isOutOfDate } from '../../kit/page/again';

/** Gives all who ask at the same time one reply, unless something was changed since the request went out. */
export function oneReply<T>(ask: () => Promise<T>): () => Promise<T> {
  let last: { asked: Asked; reply: Promise<T> } | null = null;
  return () => {
    if (last && !isOutOfDate(last.asked)) return last.reply;
    const now = { asked: askedNow(), reply: ask() };
    last = now;
    const end = () => {
      if (last === now) last = null;
    };
    now.reply.then(end, end);
    return now.reply;
  };
}
