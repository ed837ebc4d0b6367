import { SettingsDeskApi, type SmsFilter } from '../../../api/desks/settings_calls';
import { bnMoment, readIso } from '../../../util/dates';
import { asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';

export const ALL: SmsFilter = { search: '', status: null, type: null, from: null, to: null };

export const isNarrowed = ({ search, status, type, from }: SmsFilter): boolean =>
  search !== '' || status !== null || type !== null || from !== null;

/** One message of the log. */
export interface SmsRow {
  /**
   * The React key. The backend sends no id, so it is made of the message's content and how often that has
   * come before on the page.
   */
  key: string;
  sms: JsonMap;
}

/** One page of the log, with the sums that came along. */
export async function readLog(page: number, filter: SmsFilter) {
  const reply = await SettingsDeskApi.adminSmsLogs(filter, page);
  return { rows: keyed(asList(reply.rows).map(asMap)), last: asInt(reply.last_page) ?? 1, reply };
}

export function keyed(rows: readonly JsonMap[]): SmsRow[] {
  const seen = new Map<string, number>();
  return rows.map((sms) => {
    const words = JSON.stringify(sms);
    const before = seen.get(words) ?? 0;
    seen.set(words, before + 1);
    return { key: `${before} ${words}`, sms };
  });
}

/** A local time as ‘০৫/০৩ ২০:০৭’. What is no time is shown as it is. */
export function shortTime(value: unknown): string {
  const at = readIso(value);
  return at ? bnMoment(at) : asText(value);
}
