const kept: Map<string, unknown>[] = [];
let owner: number | null = null;
let handovers = 0;

/**
 * What one person has begun, by name: requests of which nobody has heard yet, texts that could not be sent. It
 * outlives the form that it comes from and the end of the session, but is gone when somebody else signs in.
 */
export function ownThings<Thing>(): Map<string, Thing> {
  const things = new Map<string, Thing>();
  kept.push(things);
  return things;
}

/** This person uses the client from now on. */
export function keepOnlyFor(person: number): void {
  if (owner !== null && owner !== person) {
    handovers += 1;
    for (const things of kept) things.clear();
  }
  owner = person;
}

/** For work that takes a while: the answered function says whether nobody else has signed in since. */
export function noteOwner(): () => boolean {
  const before = handovers;
  return () => handovers === before;
}
