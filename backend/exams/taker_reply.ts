import type { World } from '../world';
import type { Taker } from './attempts';

/** Who sat an exam, as the console names them. */
export function takerReply({ people, guests }: World, { personId, guestId }: Taker) {
  const person = people.find(({ id }) => id === personId);
  const guest = guests.find(({ id }) => id === guestId);
  return {
    user_id: person?.id ?? null,
    name: person?.name ?? `${guest?.name ?? ''} (গেস্ট)`,
    mobile: (person ?? guest)?.mobile || null,
  };
}
