import { refuse } from '../refusal';
import { body, family } from '../request';
import { welcome } from './user_reply';

/** Somebody who signed up for a free exam, and the code of the link that was sent to them. */
export interface OfferSignup {
  id: number;
  code: string;
  personId: number;
  /** None while the offer has no exam yet. */
  examEventId: number | null;
}

/** The links that bring somebody to the free exam they signed up for. */
export const offers = family();

offers.post('/exam-offers/claim', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const signup = world.offerSignups.find(({ code }) => code === sent.code);
  const person = world.people.find(({ id }) => id === signup?.personId);
  if (!signup || !person) refuse(404, 'লিংকটি আর কাজ করছে না।');
  // Such a link travels by SMS: it must not open the console or the scripts.
  const maySignIn = sent.want_token === true && !person.isAdmin && !person.isChecker;
  return c.json({
    login: maySignIn,
    ...(maySignIn && welcome(world, person)),
    exam_event_id: signup.examEventId,
    reason: signup.examEventId === null ? 'পরীক্ষার সময় এখনো ঠিক হয়নি।' : null,
  });
});
