import { Api } from '../api/api';
import { AppTrace } from '../api/app_trace';
import { isInExam } from '../api/open_exam';
import { PreviewMode } from '../api/preview_mode';
import { onHidden } from '../device/life_cycle';
import { nextFrame } from '../kit/page/frames';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { keepOnlyFor } from '../util/own_things';
import { asInt } from '../util/parse';
import { Value } from '../util/value';
import { haveHung, PageTrial } from './hung_pages';
import { arrived, isSat, resumePageFor, type Spot, spotOf } from './resumable';
import { readTrail, writeTrail } from './saved_trail';
import { sharedExamId } from './shared_exam';

/** The last run's pages, until they are open again. */
let pending: readonly Spot[] | null = null;
let taken = false;
/** The home over which nothing opens by itself any more. */
const settled = new Value<PageRoute | null>(null);
let savedUid: number | null = null;
let savedTabs: Record<string, number> = {};
const tabs: Record<string, number> = {};
let trial: PageTrial | null = null;

/**
 * Where the person is: the pages over the first one, and the tabs of home and console. The device
 * keeps it, so that a client that was closed in the middle of something comes back to it.
 */
export const ResumeSpot = {
  load(): void {
    const { uid, trail, tabs } = readTrail();
    savedUid = uid;
    Api.lastUserId = uid;
    if (uid !== null) keepOnlyFor(uid);
    const pages = JSON.stringify(trail);
    if (haveHung(pages)) {
      // The home opens alone, at its first place.
      save();
    } else {
      if (trail.length) pending = trail;
      savedTabs = tabs;
    }
    trial = new PageTrial(pages);
    const saveSoon = () => void nextFrame().then(save);
    rootNavigator.pages.watch(saveSoon);
    arrived.watch(saveSoon);
    onHidden(save);
  },

  /** Whose pages are open. */
  get person(): number | null {
    return Api.person;
  },

  /** Remembers which tab is open. */
  tab(name: string, index: number): void {
    if (tabs[name] === index) return;
    tabs[name] = index;
    save();
  },

  /** The tab that was open when the client was closed. Answers once. */
  savedTab(name: string): number | null {
    const index = savedTabs[name];
    if (index === undefined) return null;
    delete savedTabs[name];
    tabs[name] = index;
    if (index > 0) trial?.begin();
    return index;
  },
};

const spotsOf = (pages: readonly PageRoute[]): readonly Spot[] =>
  pages.map(({ content }) => spotOf(content)).filter((spot) => spot !== null);

function save(): void {
  writeTrail({
    // Pages that wait to be opened again stay with the person who left them.
    uid: pending ? savedUid : (Api.userId ?? savedUid),
    trail: pending ?? spotsOf(rootNavigator.pages.now.slice(1)),
    tabs: { ...savedTabs, ...tabs },
  });
}

/**
 * Opens the last run's pages again, once. The home calls it when it knows who is signed in, or that
 * this can't be known now.
 */
export async function resumeIfAny(home: PageRoute): Promise<void> {
  await reopen(home);
  settled.now = home;
}

/** Resolves when the last run's pages are open over this home again, or none will be. */
export const resumed = (home: PageRoute): Promise<void> =>
  new Promise((resolve) => {
    const look = () => {
      if (settled.now !== home) return;
      stop();
      resolve();
    };
    const stop = settled.watch(look);
    look();
  });

async function reopen(home: PageRoute): Promise<void> {
  // The home is drawn first.
  await nextFrame();
  await nextFrame();
  // After an expired session they wait for the next sign-in.
  if (!pending || taken || !home.shown) return;
  taken = true;
  const spots = await wanted(pending);
  const pages = await Promise.all(spots.map(pageOf));
  pending = null;
  // Over an exam that was opened meanwhile the same exam would run twice, and hand in other answers.
  const isSitting = isInExam() || rootNavigator.pages.now.some(({ content }) => isSat(content));
  if (!home.shown || isSitting) return;
  if (pages.every((page) => page === null)) return;
  AppTrace.crumb(`resume ${spots.map(({ k }) => k).join(' › ')}`);
  trial?.begin();
  for (const page of pages) if (page !== null) void rootNavigator.push(page);
}

const pageOf = ({ k, a }: Spot) => resumePageFor(k, a).catch(() => null);

/** What may show an exam that somebody is sitting. */
const EXAMS = ['exam', 'written'];

async function wanted(spots: readonly Spot[]): Promise<readonly Spot[]> {
  const known = savedUid !== null && Api.userId !== null;
  if ((known && savedUid !== Api.userId) || PreviewMode.on) return [];
  // A link to an exam has its invitation opened anew: only what stood over that comes back, and above all
  // another exam that somebody is sitting.
  const exam = sharedExamId();
  if (exam === null) return spots;
  const invitation = spots.findLastIndex(({ k, a }) => k === 'invite' && asInt(a.id) === exam);
  const sat = await Promise.all(
    spots.map(async (spot) => EXAMS.includes(spot.k) && isSat(await pageOf(spot))),
  );
  const first = sat.indexOf(true);
  const over = invitation < 0 ? spots.length : invitation + 1;
  return spots.slice(first < 0 ? over : Math.min(first, over));
}
