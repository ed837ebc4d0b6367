import { PromotionsDeskApi } from '../../../api/desks/promotions_calls';
import { asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { isSameValue } from '../../../util/same';
import { SureRequest } from '../../../util/sure_request';

export interface Notice {
  title: string;
  body: string;
}

/** What everybody was told lately. The rows have no id. */
export const sentNotices = async (): Promise<JsonMap[]> =>
  asList(await PromotionsDeskApi.adminNotifications()).map(asMap);

/**
 * Finds a notice by its words among those that came since `before`: the time of it tells it from an
 * older one with the same words.
 */
export function findNotice(
  { title, body }: Notice,
  now: readonly JsonMap[],
  before: readonly JsonMap[] | null,
): JsonMap | 'maybe' | null {
  const same = (row: JsonMap) => isSameValue(row.title, title) && isSameValue(row.body, body);
  if (!before) return now.some(same) ? 'maybe' : null;
  const times = new Set(before.filter(same).map((row) => asText(row.created_at)));
  return now.find((row) => same(row) && !times.has(asText(row.created_at))) ?? null;
}

/** Tells everybody, and nobody twice. */
export const sureNotice = () =>
  new SureRequest(
    ({ title, body }: Notice) => PromotionsDeskApi.adminSendNotification(title, body),
    { read: sentNotices, find: findNotice },
  );
