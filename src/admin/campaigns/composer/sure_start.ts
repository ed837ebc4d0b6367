import type { CampaignsDeskApi, NewCampaign } from '../../../api/desks/campaigns_calls';
import { mobileIn, numbersIn } from '../../../util/mobile_numbers';
import { asId, asMap, asRecords, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { isSameValue } from '../../../util/same';
import { type Finding, SureRequest } from '../../../util/sure_request';

/** Starts a campaign, never twice, and answers its id. A reply without an id counts as a lost answer. */
export function sureStart(calls: typeof CampaignsDeskApi) {
  const create = async (campaign: NewCampaign): Promise<number> => {
    const id = asId(asMap((await calls.adminSmsCampaignCreate(campaign)).campaign).id);
    if (id === null) throw new Error('ক্যাম্পেইনের নম্বর আসেনি');
    return id;
  };
  const read = async () => asRecords((await calls.adminSmsCampaigns()).rows);
  return new SureRequest(create, { read, find: findCampaign });
}

/**
 * Finds the campaign that was sent among the new rows of the list. Not every backend lists the messages: a
 * new row without one may be it.
 */
function findCampaign(
  { message }: Pick<NewCampaign, 'message'>,
  now: readonly RecordMap[],
  before: readonly RecordMap[] | null,
): Finding<RecordMap> {
  const old = new Set(before?.map(({ id }) => id));
  const rows = now.filter((row) => !old.has(row.id));
  const same = rows.find((row) => isSameValue(row.message, message));
  if (same && before) return same;
  return same || rows.some((row) => row.message == null) ? 'maybe' : null;
}

/**
 * Whether two campaigns may send the same words to the same person. Only between lists of typed numbers can
 * that be ruled out.
 */
export function mayMeet(one: NewCampaign, other: NewCampaign): boolean {
  if (one.message !== other.message) return false;
  const [some, others] = [typedIn(one.sources), typedIn(other.sources)];
  return !some || !others || some.some((number) => others.includes(number));
}

/**
 * A campaign's numbers if all of them were typed; null where other sources reach people too, or a number
 * can't be read.
 */
function typedIn(sources: readonly JsonMap[]): readonly string[] | null {
  const texts = sources.map(({ text }) => asText(text));
  // A number with a blank in the middle is one number to the backend, and two pieces here.
  const isPlain = texts.every((text) => (text.match(/[+\d০-৯]+/g) ?? []).every(mobileIn));
  return isPlain && sources.every(({ type }) => type === 'paste') ? texts.flatMap(numbersIn) : null;
}
