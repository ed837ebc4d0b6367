import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ExamApi } from '../../api/exam_calls';
import { ProgressApi } from '../../api/progress_calls';
import type { PromoSets } from '../../api/promo_calls';
import { PromoApi } from '../../api/promo_calls';
import { type Asked, askedNow } from '../../kit/page/again';
import { useAgain } from '../../kit/page/comeback';
import { nextFrame } from '../../kit/page/frames';
import { withLimit } from '../../util/failure';
import { asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import { HiddenFeatures } from '../../widgets/hidden_features';
import { type Shelves, shelvesOf } from '../../widgets/plans/plan_groups';
import { firstAnswers } from './asked_ahead';
import { offersOf } from './offers';

/**
 * What the dashboard is made of. A part is missing until its request has answered, and null when it
 * can't be had.
 */
export interface Parts {
  promos?: PromoSets | null;
  /** The exams that run or come next. */
  exams?: JsonMap | null;
  /** Why they did not come the last time; older ones may stand there. */
  failure?: unknown;
  courses?: Shelves<RecordMap> | null;
  /** Courses that take turns with the promotions at the top. */
  offers?: RecordMap[] | null;
  attempts?: unknown[] | null;
  streak?: JsonMap | null;
  categories?: unknown[] | null;
  /** What stands below the exams may be drawn. */
  rest?: true;
}

/** With `renews` a part that came too late to be given room only replaces an older one. */
type Show = <Part extends keyof Parts>(
  part: Part,
  value: Parts[Part] | null,
  renews?: boolean,
) => void;

/** How long, in milliseconds, exams wait for the promotions above them, and the rest for its slowest part. */
const EXAMS_WAIT = 300;
const REST_WAIT = 3000;

/**
 * Asks for all parts, first for those that people see first: lines are thin. Nothing that comes late
 * may push away what somebody is about to tap. So promotions much slower than the exams below them
 * are left for the next time, and the rest is drawn in one go where that is possible. Fails when the
 * exams can't be had.
 */
async function loadParts(show: Show, isWanted: () => boolean): Promise<void> {
  const { exams, courses } = firstAnswers();
  let inTime = true;
  let isDrawn = false;
  const promos = PromoApi.promoSets().then(
    (sets) => {
      if (inTime) show('promos', sets);
    },
    () => show('promos', null),
  );
  courses.then(
    (list) => show('offers', offersOf(asRecords(list)), !inTime),
    () => {},
  );
  // What hangs holds up nothing else: its room is kept.
  await withLimit(exams, REST_WAIT).catch(() => {});
  await withLimit(promos, EXAMS_WAIT).catch(() => {});
  inTime = false;
  exams.then(
    (boxes) => show('exams', boxes),
    (failure) => {
      show('failure', failure);
      show('exams', null);
    },
  );
  if (!isWanted()) return;
  // The exam is painted first: there are many courses, and phones are slow.
  const coursesShown = nextFrame()
    .then(() => courses)
    .then(
      (list) => show('courses', shelvesOf(asRecords(list)), isDrawn),
      () => show('courses', null, isDrawn),
    );

  const ask = <Part extends keyof Parts>(part: Part, request: Promise<Parts[Part]>) =>
    request.then(
      (value) => show(part, value),
      () => show(part, null),
    );
  const rest = [
    coursesShown,
    ask('attempts', ExamApi.attempts()),
    ask('streak', ProgressApi.streak()),
    ask('categories', ExamApi.categories()),
    new Promise<void>((known) => HiddenFeatures.ensureLoaded(known)),
  ];
  await withLimit(Promise.all(rest), REST_WAIT).catch(() => {});
  isDrawn = true;
  show('rest', true);
  await exams;
}

/** How long it may be out of sight, in milliseconds, before what it says of running exams may be wrong. */
const OLD = 60_000;

/**
 * The dashboard's parts, and the way to ask for them again. It also does so by itself, as every page does
 * that is loaded, and when the client comes back to the screen after a while. What was known stays there.
 */
export function useParts(inSight: boolean): [parts: Parts, reload: () => Promise<void>] {
  const [parts, setParts] = useState<Parts>({});
  const newest = useRef(0);
  const asked = useRef<Asked>(null);
  /** When it was seen last. */
  const seen = useRef(0);
  const soon = useRef<Promise<void>>(null);

  const load = () => {
    const turn = ++newest.current;
    const isNewest = () => turn === newest.current;
    asked.current = askedNow();
    return loadParts((part, value, renews) => {
      if (!isNewest()) return;
      setParts((known) => {
        if (renews && !known[part]) return known;
        const next = { ...known, [part]: value ?? known[part] ?? null };
        return part === 'exams' && value ? { ...next, failure: null } : next;
      });
    }, isNewest).catch((failure) => {
      // What failed is tried again wherever somebody comes back, and when the line does.
      if (isNewest()) asked.current = null;
      throw failure;
    });
  };
  // A page that closes may ask too, in the moment in which the dashboard comes in sight.
  const reload = () => {
    soon.current ??= nextFrame().then(() => {
      soon.current = null;
      return load().finally(() => void HiddenFeatures.reload());
    });
    return soon.current;
  };

  const start = useEffectEvent(() => void load().catch(() => {}));
  useEffect(() => {
    start();
    return () => {
      newest.current += 1;
    };
  }, []);
  const renew = () => void reload().catch(() => {});
  useAgain('visit', () => asked.current, renew);
  const wake = useEffectEvent(renew);
  useEffect(() => {
    if (inSight && seen.current > 0 && Date.now() - seen.current > OLD) wake();
    seen.current = Date.now();
  }, [inSight]);
  return [parts, reload];
}
