/*
 * Prints the client's address, then each demo mobile with its key and the name found for it in the
 * world, padded so the names line up, and last the password and one-time code.
 */
import { DEMO_MOBILES, DEMO_PASSWORD } from '../backend/accounts/people';
import type { World } from '../backend/world';

/** Tells where the client is, and as whom one may sign in. */
export function announce(address: string, world: World): void {
  const width = Math.max(...Object.keys(DEMO_MOBILES).map((who) => who.length));
  const accounts = Object.entries(DEMO_MOBILES).map(([who, mobile]) => {
    const name = world.people.find((person) => person.mobile === mobile)?.name;
    return `  ${mobile}   ${who.padEnd(width)}   ${name}`;
  });
  console.log(`
Kelvano is at ${address}

${accounts.join('\n')}

  Password: ${DEMO_PASSWORD}   One-time code: ${world.oneTimeCode}
`);
}
