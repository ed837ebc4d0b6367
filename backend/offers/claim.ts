import { hashPassword } from '../accounts/passwords';
import { newcomer, newToken, type Person, personByContact } from '../accounts/people';
import { welcome } from '../accounts/user_reply';
import { add } from '../records';
import { refuse } from '../refusal';
import { body, family } from '../request';
import type { World } from '../world';
import { examOf } from './offers';
import type { OfferSignup } from './signups';

/** The links that bring somebody to the free exam they signed up for. */
export const offerClaim = family();

offerClaim.post('/exam-offers/claim', async (c) => {
  const { world } = c.var;
  const sent = await body(c);
  const signup = world.offerSignups.find(({ code }) => code === sent.code);
  const offer = world.offers.find(({ id }) => id === signup?.offerId);
  if (!signup || !offer) refuse(404, 'লিংকটি আর কাজ করছে না।');
  if (offer.status === 'CANCELLED') refuse(404, 'এই পরীক্ষাটি হচ্ছে না।');
  const exam = examOf(world, offer);
  const isOpen = exam !== undefined && !exam.isDraft;
  if (isOpen) signup.hasClicked = true;
  const person = sent.want_token === true ? personOf(world, signup) : null;
  // Such a link travels by SMS: it must not open the console or the scripts.
  const maySignIn = person !== null && !person.isAdmin && !person.isChecker;
  return c.json({
    login: maySignIn,
    ...(maySignIn && welcome(world, person)),
    exam_event_id: isOpen ? exam.id : null,
    reason: isOpen ? null : 'পরীক্ষার সময় এখনো ঠিক হয়নি।',
  });
});

/** The link was sent to their number, so the number is theirs: who has no account gets one. */
const personOf = (world: World, { name, mobile }: OfferSignup): Person =>
  personByContact(world, mobile) ??
  add<Person>(
    world.people,
    newcomer({ name, mobile, passwordHash: hashPassword(newToken()), joinedAt: world.now() }),
  );
