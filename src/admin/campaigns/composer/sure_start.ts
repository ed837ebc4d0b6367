import type { CampaignsDeskApi, NewCampaign } from '../../../api/desks/campaigns_calls';
import { mobileIn, numbersIn } from '../../../util/mobile_numbers';
import { asId, asMap, asRecords, asText, type JsonMap, type RecordMap } from '../../../util/parse';
import { isSameValue } from '../../../util/same';
import { type Finding, SureRequest } from '../../../util/sure_request';

/** Starts a campaign, and none twice. Answers its id: a reply without one tells as little as none. */
export function sureStart(calls: typeof CampaignsDeskApi) {
  const create = async (campaign: NewCampaign): Promise<number> => {
    const id = asId(asMap((await calls.adminSmsCampaignCreate(campaign)).campaign).id);
    if (id === null) throw new Error('ক্যাম্পেইনের নম্বর আসেনি');
    return id;
  };
  const read = async () => asRecords((await calls.adminSmsCampaigns()).rows);
  return new SureRequest(create, { read, find: findCampaign });
}

/** Not every backend's list has the messages: a new row without one may be what was sent. */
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

/** Whether both may reach the same person with the same words: only typed numbers tell that they don't. */
export function mayMeet(one: NewCampaign, other: NewCampaign): boolean {
  if (one.message !== other.message) return false;
  const [some, others] = [typedIn(one.sources), typedIn(other.sources)];
  return !some || !others || some.some((number) => others.includes(number));
}

/** The numbers that somebody has typed, where there are no other sources and each reads as one number. */
function typedIn(sources: readonly JsonMap[]): readonly string[] | null {
  const texts = sources.map(({ text }) => asText(text));
  // The backend may read one out of pieces, as with a blank in the middle.
  const isPlain = texts.every((text) => (text.match(/[+\d০-৯]+/g) ?? []).every(mobileIn));
  return isPlain && sources.every(({ type }) => type === 'paste') ? texts.flatMap(numbersIn) : null;
}
