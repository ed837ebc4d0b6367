import { mayCheck } from '../checking/teachers';
import { dateLabel } from '../labels';
import { refuse } from '../refusal';
import type { World } from '../world';
import { isBlocked, type Person, startSession } from './people';

/** The reply of every road that ends signed in. Who is shut out gets no further. */
export const welcome = (world: World, person: Person) =>
  isBlocked(person)
    ? refuse(403, 'আপনার আইডি ব্লক করা — সাপোর্টে যোগাযোগ করুন।')
    : { token: startSession(world, person).token, user: userReply(world, person) };

/** A person as the client knows them. */
export const userReply = (world: World, person: Person) => ({
  id: person.id,
  name: person.name,
  mobile: person.mobile,
  email: person.email,
  is_premium: person.isPremium,
  is_admin: person.isAdmin,
  is_checker: mayCheck(world, person),
  mobile_verified: person.mobileVerified,
  target_track: world.tracks.find(({ id }) => id === person.targetTrackId)?.name ?? '',
  target_track_id: person.targetTrackId,
  joined_label: dateLabel(person.joinedAt),
});
