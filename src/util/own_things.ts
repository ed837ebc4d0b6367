const kept: Map<string, unknown>[] = [];
let owner: number | null = null;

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
  if (owner !== null && owner !== person) for (const things of kept) things.clear();
  owner = person;
}
