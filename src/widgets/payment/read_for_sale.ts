import { isUncovered, layered, type PageRoute } from '../../kit/page/navigator';
import { beginChange } from '../../util/changes';
import { Refusal, withLimit } from '../../util/failure';
import type { JsonMap, RecordMap } from '../../util/parse';
import { isSameThing } from '../../util/same';

/** Longer than this, in milliseconds, nobody waits for a form to open. */
const LIMIT = 15_000;

/** What it costs, and whether this person is to pay for it. */
const TOLD = [
  'price',
  'is_free',
  'group_tiers',
  'bundle_closed',
  'purchase_pending',
  'unlocked',
  'pending',
  'owned',
];

/**
 * What is for sale as it is now, for the form that says how much to pay and to whom: the page may have stood
 * open for hours. Nothing where that can't be had, and the person reads why. Where it has changed, what was
 * loaded before is out of date.
 */
export async function readForSale(
  page: PageRoute,
  known: RecordMap,
  read: () => Promise<JsonMap | undefined>,
): Promise<RecordMap | null> {
  const asked = {};
  last = asked;
  const isWanted = () => asked === last && isUncovered(page) && !layered.now;
  let now: JsonMap | undefined;
  await page.attempt(async () => {
    try {
      now = await withLimit(read(), LIMIT);
      if (!now || TOLD.some((key) => isOther(known, now!, key))) beginChange()();
      if (!now) throw new Refusal('এটি এখন আর বিক্রি হচ্ছে না।');
    } catch (failure) {
      if (isWanted()) throw failure;
    }
  });
  return now && isWanted() ? { ...now, id: known.id } : null;
}

/**
 * The last thing that somebody wanted to buy: the form for an earlier one would open above its own, and why there is
 * none would be taken for a failure of this one.
 */
let last: object;

const isOther = (known: JsonMap, now: JsonMap, key: string): boolean =>
  key in known && key in now && !isSameThing(known[key], now[key]);
