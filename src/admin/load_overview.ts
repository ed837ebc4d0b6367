/*
 * Fetches the admin overview and recounts the alerts from it before handing the reply on; if the
 * call fails, the count stays as it was and the caller gets the rejection.
 */
import { OverviewDeskApi } from '../api/desks/overview_calls';
import type { JsonMap } from '../util/parse';
import { alertsOf, countAlerts } from './alerts';

/** The console's badges follow every reply. */
export async function loadOverview(): Promise<JsonMap> {
  const reply = await OverviewDeskApi.adminOverview();
  countAlerts(alertsOf(reply));
  return reply;
}
