/*
 * Puts together the text messages that remind an offer's sign-ups of its exam, and sends those
 * that are due. A pass goes through offers, both kinds of reminder and then sign-ups: spanOf says
 * whether now is the time, and the list kept on each sign-up says who has had theirs. Each attempt
 * is written to that list at once, so passes can be repeated within a span.
 */
import { DAY, dayOf, momentLabel } from '../labels';
import { sendMessage } from '../settings/text_messages';
import type { World } from '../world';
import { BOTH, type Offer, spanOf, startOf, type Which } from './offers';
import { type OfferSignup, reminded, signupsOf } from './signups';

export const DEFAULT_TEXTS: Record<Which, string> = {
  1: '{নাম}, {দিন} {সময়} Kelvano-এর ফ্রি পরীক্ষা "{পরীক্ষা}"। এই লিংকে ঢুকবেন: {লিংক}',
  2: '{নাম}, {দিন} {সময়} পরীক্ষা শুরু — "{পরীক্ষা}"। সরাসরি ঢুকুন: {লিংক}',
};

export const linkOf = (world: World, { code }: Pick<OfferSignup, 'code'>): string =>
  `${world.offerAddress}/app/?j=${code}`;

/** A reminder as somebody of this name reads it at this moment. */
export function reminderText(
  world: World,
  offer: Offer,
  which: Which,
  { name, link, now = world.now() }: { name: string; link: string; now?: number },
): string {
  const start = startOf(world, offer);
  const [day = '', time = ''] = start === null ? [] : momentLabel(start).split(', ');
  // 0 is today and 1 tomorrow; any other day gives -1 and is shown by its date.
  const near = start !== null && [now, now + DAY].map(dayOf).indexOf(dayOf(start));
  const values: Record<string, string> = {
    নাম: name,
    দিন: near === 0 ? 'আজ' : near === 1 ? 'কাল' : day,
    সময়: time,
    পরীক্ষা: offer.title,
    লিংক: link,
  };
  // In one go: a name may look like another of these.
  return (offer.texts[which] || DEFAULT_TEXTS[which]).replace(
    /\{([^{}]+)\}/g,
    (mark, word: string) => values[word.normalize()] ?? mark,
  );
}

/** Reminds everybody whose turn it is and who was not reminded yet. */
export function remindAll(world: World): void {
  const now = world.now();
  for (const offer of world.offers) {
    for (const which of BOTH) {
      // Without a span, Infinity and 0 make the next line skip it. The end is exclusive: for a
      // start at 10:00 and two hours, 08:00 sends and 10:00 does not.
      const [from, to] = spanOf(world, offer, which) ?? [Infinity, 0];
      if (now < from || now >= to) continue;
      for (const signup of signupsOf(world, offer)) {
        if (reminded(world, offer, signup, which) === null) remind(world, offer, signup, which);
      }
    }
  }
}

function remind(world: World, offer: Offer, signup: OfferSignup, which: Which): void {
  const { name, mobile } = signup;
  const message = reminderText(world, offer, which, { name, link: linkOf(world, signup) });
  const sms = sendMessage(world, { mobile, type: 'reminder', message });
  const state = sms && sms.status !== 'sent' ? 'FAILED' : 'SENT';
  // A failure is kept too, so it is not tried again for this start. A span exists only with a
  // start, hence the "!".
  signup.reminders.push({ which, start: startOf(world, offer)!, state });
}
