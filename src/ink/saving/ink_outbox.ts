import { Api } from '../../api/api';
import { onHidden, onVisible } from '../../device/life_cycle';
import { Retries } from '../../device/retries';
import { showSnack } from '../../kit/layers/messenger';
import { errorMessage, withLimit } from '../../util/failure';
import { asId, type JsonMap, type RecordMap } from '../../util/parse';
import { Value } from '../../util/value';
import { type InkedPage, inkedPage } from '../model/inked_page';
import { inkOf } from '../model/page_ink';
import { readKeptInk } from './ink_on_device';
import { inkRequestsOf } from './ink_requests';
import { askedAt, type Failures, PageOutbox } from './page_outbox';

/**
 * How long marks and the next script wait for ink to be sent, in milliseconds. After that it is sent on
 * beside them.
 */
const PATIENCE = 4000;

const pages = new Set<PageOutbox>();

/** Pages whose ink could not be sent so far. */
export const unsentPages = new Value<ReadonlySet<number>>(new Set());

/** Sends again once the line may be back. */
const retries = new Retries(() => {
  for (const page of pages) if (page.awaitsLine) page.sendAgain();
});

/** Scripts of which the teacher has read why no ink is taken. */
const told = new Set<number | undefined>();

const failures: Failures = {
  lost: () => retries.lost(),
  refused({ scriptId }, failure) {
    if (told.has(scriptId)) return;
    told.add(scriptId);
    showSnack(
      `কিছু দাগ খাতায় ওঠেনি: ${errorMessage(failure)}\nদাগগুলো রাখা আছে, খাতাটি আবার খুললে নিজে থেকেই যাবে।`,
      { seconds: 8 },
    );
  },
  over: () => retries.over(),
  tried: ({ scriptId }) => void told.delete(scriptId),
};

let isListening = false;

function listen(): void {
  if (isListening) return;
  isListening = true;
  // The phone may end a client that is not seen.
  onHidden(() => {
    for (const page of pages) page.sendLast();
  });
  onVisible(() => {
    for (const page of pages) page.doubt();
  });
  // Who signs in again finds what they left.
  Api.user.watch(() => void takeUpKeptInk().then(retries.now));
}

function tellUnsent(): void {
  const unsent = [...pages].filter((page) => page.status.now === 'failed' && page.isOwn);
  const ids = unsent.map(({ pageId }) => pageId);
  const { now } = unsentPages;
  if (ids.length !== now.size || ids.some((id) => !now.has(id))) unsentPages.now = new Set(ids);
}

const knownOutbox = (pageId: number): PageOutbox | undefined =>
  [...pages].find((page) => page.pageId === pageId && page.isOwn);

export function outboxOf(pageId: number): PageOutbox {
  listen();
  const known = knownOutbox(pageId);
  if (known) return known;
  const page = new PageOutbox(pageId, failures);
  page.status.watch(tellUnsent);
  pages.add(page);
  return page;
}

/** Whose ink has been read from the device in this run. */
const takenUp = new Map<number, Promise<void>>();

/** What the signed-in teacher drew before a restart, and could not be sent, is on its way again. */
export function takeUpKeptInk(): Promise<void> {
  listen();
  const { userId } = Api;
  if (userId === null) return Promise.resolve();
  const taken =
    takenUp.get(userId) ??
    readKeptInk(userId).then((kept) => {
      if (Api.userId !== userId) return void takenUp.delete(userId);
      for (const ink of kept) outboxOf(ink.pageId).takeUp(ink, inkRequestsOf(ink.scriptId));
    });
  takenUp.set(userId, taken);
  return taken;
}

/**
 * Sends all ink that the backend does not have yet, also of pages that were left. To be waited for
 * before marks are given: it takes a few seconds at most. Resolves with whether all of it is there.
 */
export async function sendWaitingInk(): Promise<boolean> {
  // A device whose store doesn't answer keeps nobody from marking.
  await withLimit(takeUpKeptInk(), PATIENCE).catch(() => {});
  const own = [...pages].filter((page) => page.isOwn);
  await withLimit(Promise.all(own.map((page) => page.settle())), PATIENCE).catch(() => {});
  return own.every(({ isSettled }) => isSettled);
}

/** Whether the ink that waits would still be there after a restart. */
export async function isWaitingInkKept(): Promise<boolean> {
  const own = [...pages].filter((page) => page.isOwn && !page.isIdle);
  return (await Promise.all(own.map((page) => page.isKept()))).every(Boolean);
}

/**
 * Opens the pages of a script with all that this teacher has drawn there, also what has not arrived yet.
 * `at`: when the script was asked for, by the steady clock.
 */
export function addOwnInk(
  scriptId: number,
  records: readonly JsonMap[],
  at: number,
): readonly InkedPage[] {
  const opened = records.map((record) => {
    const page = inkedPage(record);
    askedAt.set(page, at);
    const id = asId(page.id);
    const outbox = id === null ? undefined : knownOutbox(id);
    outbox?.open(page, inkRequestsOf(scriptId));
    outbox?.save();
    return page;
  });
  const ids = new Set(opened.map(({ id }) => asId(id)));
  // The scripts that were open before are done with.
  for (const page of pages) if (page.isIdle && !ids.has(page.pageId)) pages.delete(page);
  return opened;
}

/**
 * Puts on the open pages what was drawn there on other devices. `records`: the pages as they were just
 * read.
 */
export function addOthersInk(
  opened: readonly InkedPage[],
  records: readonly RecordMap[],
  at: number,
): void {
  for (const record of records) {
    const page = opened.find(({ id }) => id === record.id);
    const outbox = knownOutbox(record.id);
    if (outbox) outbox.join(inkOf(record), at);
    else if (page) {
      page.ink.now = inkOf(record);
      askedAt.set(page, at);
    }
  }
}
