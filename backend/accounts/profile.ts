/*
 * Lets signed-in people change their own name, email, target track, mobile number and password,
 * and gives them a link to the bot. The handlers that change something check all that was sent
 * first and write to the person last, so a refusal leaves the record as it was. A new mobile
 * number takes two calls: start sends a code to it, and verify spends that code before the number
 * is stored.
 */
import { refuse, refuseField } from '../refusal';
import { body, family, signedIn, text } from '../request';
import { sendCode, spendCode } from './codes';
import { newEmail, newMobile } from './new_contacts';
import { newPasswordHash, passwordFits } from './passwords';
import { newToken } from './people';

/** What people change about themselves. */
export const profile = family();

profile.put('/profile', async (c) => {
  const { world } = c.var;
  const me = signedIn(c);
  const sent = await body(c);
  const name = text(sent.name).trim();
  if (!name) refuseField('name', 'নাম লিখুন।');
  // An address that is not sent stays as it is.
  const email = newEmail(world, sent.email, me) ?? me.email;
  const track = world.tracks.find(({ id }) => id === sent.target_track_id);
  if (sent.target_track_id && !track) refuse(422, 'পরীক্ষাটি তালিকায় নেই।');
  // Unlike an email, a target track that is not sent is cleared: no track is found, and null is
  // stored.
  Object.assign(me, { name, email, targetTrackId: track?.id ?? null });
  return c.json({});
});

profile.post('/profile/mobile/start', async (c) => {
  const { world } = c.var;
  const me = signedIn(c);
  sendCode(world, 'mobile', newMobile(world, (await body(c)).mobile, me));
  return c.json({ message: 'কোড পাঠানো হয়েছে।' });
});

profile.post('/profile/mobile/verify', async (c) => {
  const { world } = c.var;
  const me = signedIn(c);
  const sent = await body(c);
  // Start keeps nothing on the person, so the number comes with this request again and is checked
  // again.
  const mobile = newMobile(world, sent.mobile, me);
  spendCode(world, 'mobile', mobile, text(sent.code));
  Object.assign(me, { mobile, mobileVerified: true });
  return c.json({});
});

profile.post('/profile/password', async (c) => {
  const me = signedIn(c);
  const sent = await body(c);
  if (!passwordFits(text(sent.current_password), me.passwordHash)) {
    refuse(422, 'এখনকার পাসওয়ার্ড মেলেনি।');
  }
  me.passwordHash = newPasswordHash(text(sent.new_password));
  return c.json({});
});

/** The link opens the service's bot, which then knows whose account it was. */
profile.get('/telegram/link', (c) => {
  signedIn(c);
  return c.json({ url: `https://example.com/telegram?start=${newToken()}` });
});
