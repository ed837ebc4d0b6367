const last = new Map<string, Promise<unknown>>();

/** Does work of one name one after the other: in all tabs, where the browser lets them agree. */
export function inTurn<T>(name: string, work: () => Promise<T>): Promise<T> {
  const locks: LockManager | undefined = globalThis.navigator?.locks;
  if (locks) return locks.request(name, work) as Promise<T>;
  const turn = (last.get(name) ?? Promise.resolve()).then(work);
  last.set(
    name,
    turn.catch(() => {}),
  );
  return turn;
}
