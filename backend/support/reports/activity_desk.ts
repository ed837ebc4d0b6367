/*
 * Shows the log of requests in two ways: a searchable page of single entries, and a summary of
 * totals, recent errors and addresses used by several people. Both read `world.activities` and
 * change nothing. Entries hold only a person's id, so the list looks names up when it is asked
 * for.
 */
import { searchMatch } from '../../../src/util/search';
import { DAY, momentLabel } from '../../labels';
import { pageOf } from '../../paging';
import { adminFamily } from '../../request';
import { actionOf } from '../activity';

/** Who asked this backend for what, the latest first. */
export const activityDesk = adminFamily();

activityDesk.get('/activity', (c) => {
  const { world } = c.var;
  const { q = '', admin_only } = c.req.query();
  const people = new Map(world.people.map((person) => [person.id, person]));
  // Both conditions must hold. Only the exact value '1' turns on `admin_only`, which then also
  // drops requests that nobody was signed in for.
  const found = world.activities.filter(
    (activity) =>
      (admin_only !== '1' || people.get(activity.personId ?? 0)?.isAdmin) &&
      (!q || searchMatch(q, [activity.path, actionOf(activity)])),
  );
  return c.json(
    pageOf(c, found.toReversed(), (activity) => {
      const person = people.get(activity.personId ?? 0);
      return {
        id: activity.id,
        action_label: actionOf(activity),
        method: activity.method,
        path: activity.path,
        status: activity.status,
        duration_ms: activity.ms,
        ip: activity.ip,
        at_label: momentLabel(activity.at),
        ...(person && { user_id: person.id, name: person.name, is_admin: person.isAdmin }),
      };
    }),
  );
});

activityDesk.get('/activity/summary', (c) => {
  const { activities, now } = c.var.world;
  const lately = activities.filter(({ at }) => at > now() - DAY);
  const people = new Map<string, Set<number>>();
  for (const { ip, personId, at } of activities) {
    // Signed-out requests name no person, and those older than seven days no longer count.
    if (personId === null || at < now() - 7 * DAY) continue;
    // A set counts each person once: ids 1, 1 and 4 on one address make two users, while 1 and 1
    // make one, which the filter below leaves out.
    people.set(ip, (people.get(ip) ?? new Set()).add(personId));
  }
  return c.json({
    total: activities.length,
    last_24h: lately.length,
    errors_24h: lately.filter(({ status }) => status >= 400).length,
    shared_ips: [...people]
      .map(([ip, { size }]) => ({ ip, users: size }))
      .filter(({ users }) => users > 1)
      .sort((a, b) => b.users - a.users),
  });
});
