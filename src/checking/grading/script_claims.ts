import { Api } from '../../api/api';
import { CheckerApi } from '../../api/checker_calls';
import { lastingTexts } from '../../device/lasting_texts';
import { Retries } from '../../device/retries';
import { sendWaitingInk } from '../../ink/saving/ink_outbox';
import { HttpFailure } from '../../util/failure';
import { asId } from '../../util/parse';
import { LEFT } from './claims_on_device';

interface Way {
  calls: Pick<typeof CheckerApi, 'checkerSkipScript' | 'checkerSubmission'>;
  /** Sends the ink first: once the next teacher has the script, the backend refuses it. */
  sendInk: () => Promise<unknown>;
}

/** Longer than this the backend keeps no script for a teacher of whom it hears nothing, in milliseconds. */
const LONGEST = 30 * 60_000;

const startOf = (owner: number | null) => `${LEFT}${owner} `;

/** Scripts that lie open on this device, each with the page that opened it last: nobody else gets them. */
const here = new Map<number, object>();

/** Scripts that were left, until the backend has heard of it; each with the teacher who had it. */
const left = new Map<number, Way & { owner: number | null; isOnItsWay?: boolean }>();

const retries = new Retries(() => {
  for (const id of left.keys()) void tell(id);
});

export function claimScript(id: number, by: object): void {
  here.set(id, by);
  forget(id, Api.person);
}

function forget(id: number, owner: number | null): void {
  left.delete(id);
  lastingTexts.remove(startOf(owner) + id);
}

/** Its marks are in, or its student has it: the others may have it without being told. */
export function endClaim(id: number, by: object): void {
  if (here.get(id) === by) here.delete(id);
}

/**
 * The others may have the script. Where there is no line the backend hears of it as soon as there is one,
 * unless the script lies open here again. Resolves after the first try.
 */
export function releaseScript(id: number, by: object, way: Way): Promise<void> {
  endClaim(id, by);
  return here.has(id) ? Promise.resolve() : leave(id, way);
}

function leave(id: number, way: Way): Promise<void> {
  left.set(id, { ...way, owner: Api.person });
  // Whoever leaves a script may end the client with the next press.
  lastingTexts.write(startOf(Api.person) + id, String(Date.now()));
  return tell(id);
}

/** Releases the scripts that the signed-in teacher left before a restart. */
export async function releaseLeftScripts(): Promise<void> {
  const start = startOf(Api.person);
  for (const key of await lastingTexts.keys(start)) {
    const id = asId(key.slice(start.length));
    const isOld = Date.now() - Number(await lastingTexts.read(key)) > LONGEST;
    if (id === null || isOld) lastingTexts.remove(key);
    else if (!here.has(id) && !left.has(id)) {
      void leave(id, { calls: CheckerApi, sendInk: sendWaitingInk });
    }
  }
}

async function tell(id: number): Promise<void> {
  const one = left.get(id);
  if (!one || one.isOnItsWay) return;
  if (Api.I.token === null && one.owner !== null) return retries.lost();
  // The device keeps it for them until they sign in again.
  if (one.owner !== Api.person) return void left.delete(id);
  one.isOnItsWay = true;
  try {
    await one.sendInk();
    if (left.get(id) !== one) return;
    await one.calls.checkerSkipScript(id);
    // It was opened here again while this was on its way.
    if (here.has(id)) await one.calls.checkerSubmission(id, { claim: true });
  } catch (failure) {
    if (isUnheard(failure) && left.get(id) === one) {
      one.isOnItsWay = false;
      retries.lost();
      return;
    }
  }
  if (left.get(id) === one) forget(id, one.owner);
  retries.over();
}

/** Nobody answered, or the session had ended; anything else is an answer. */
const isUnheard = (failure: unknown): boolean =>
  failure instanceof HttpFailure &&
  failure.kind !== 'cancel' &&
  (failure.status === null || failure.status >= 500 || [401, 408, 429].includes(failure.status));
