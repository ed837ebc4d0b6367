import { createContext, useContext, useEffect, useEffectEvent } from 'react';
import { isFillingIn } from '../fields/filled_in';
import { confirm } from '../layers/dialog';
import { goBack, type Layer, type PageRoute, standsOn, topPage } from './navigator';
import { LayerContext, PageContext, useBackGuard, useDismissal, usePage } from './page_context';

/** What is asked before something is left, with the words for going and for staying. */
export interface LeaveQuestion {
  title: string;
  text: string;
  yes: string;
  no: string;
}

const LEAVE: LeaveQuestion = {
  title: 'সেভ না করেই বের হবেন?',
  text: 'এই পাতায় যা লিখেছেন বা বদলেছেন তা এখনো সেভ হয়নি। এখন বের হলে সব হারিয়ে যাবে।',
  yes: 'বের হয়ে যান',
  no: 'পাতায় থাকুন',
};

/** Names a part that can be taken away while the rest of its page or sheet stays, as one way of several. */
export const PartContext = createContext<unknown>(undefined);

/** Something on a page, or on a sheet or dialog over it, that would be lost. */
interface Unsaved {
  page: PageRoute;
  layer: Layer | null;
  part: unknown;
  question: () => LeaveQuestion;
}

const unsaved: Unsaved[] = [];
/** How many pages hold work that may be left without a question. */
let working = 0;

/** Whether somebody works on something, on any page, that would be lost with it. */
export const holdsUnsaved = (): boolean => unsaved.length > 0 || working > 0 || isFillingIn();

/**
 * For work that its page can be left with at any time, as a practice: nobody is asked, but while `is` true
 * the end of the session takes nothing away.
 */
export function useWork(is: boolean): void {
  useEffect(() => {
    if (!is) return;
    working += 1;
    return () => {
      working -= 1;
    };
  }, [is]);
}

/** Somebody has agreed to the very step back that is being made. */
let agreed = false;

async function ask(question: LeaveQuestion): Promise<boolean> {
  const page = topPage();
  if (!page) return true;
  return confirm(page, { ...question, danger: true });
}

/**
 * For all that holds more than a moment's work: while `is` true, whoever leaves it is asked first, by
 * whatever way that is: back, another page of the console, a press beside the sheet, or closing the
 * browser's tab. What closes by itself, as after a save, asks nothing.
 */
export function useUnsaved(is: boolean, question?: Partial<LeaveQuestion>): void {
  const page = usePage();
  const layer = useContext(LayerContext);
  const part = useContext(PartContext);
  const own: LeaveQuestion = { ...LEAVE, ...question };
  const asked = useEffectEvent(() => own);
  useEffect(() => {
    if (!is) return;
    const one: Unsaved = { page, layer, part, question: () => asked() };
    unsaved.push(one);
    addEventListener('beforeunload', stay);
    return () => {
      unsaved.splice(unsaved.indexOf(one), 1);
      if (unsaved.length === 0) removeEventListener('beforeunload', stay);
    };
  }, [is, page, layer, part]);
  useBackGuard(() => {
    if (!is || layer || agreed) return false;
    void goOnBack(asked());
    return true;
  });
  useDismissal(is ? { ask: () => ask(asked()) } : {});
}

/** The browser asks in its own words. */
const stay = (event: BeforeUnloadEvent) => event.preventDefault();

async function goOnBack(question: LeaveQuestion): Promise<void> {
  if (!(await ask(question))) return;
  agreed = true;
  goBack();
  agreed = false;
}

function leave(found: Unsaved | undefined, go: () => void): void {
  if (found) void ask(found.question()).then((yes) => yes && go());
  else go();
}

/**
 * For what takes a part of this page or sheet away without closing it, as another page of the console
 * or another way to add questions: `leave(go)` goes at once, or after the question. With `part` it asks
 * only for what stands in the `PartContext` of that name.
 */
export function useLeave(part?: unknown): (go: () => void) => void {
  const page = useContext(PageContext);
  const layer = useContext(LayerContext);
  const goes = (one: Unsaved) =>
    one.page === page && one.layer === layer && (part === undefined || one.part === part);
  return (go) => leave(unsaved.findLast(goes), go);
}

/** Asks before whole pages are closed, with all that stands on them. */
export const leavePages = (pages: readonly PageRoute[], go: () => void): void =>
  leave(
    unsaved.findLast((one) => pages.some((page) => standsOn(one.page, page))),
    go,
  );
