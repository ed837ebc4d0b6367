/*
 * Sends requests straight to the app, without a network, to check two rules: routes under /admin
 * answer 401 without a session and 403 to a student, and pageOf cuts a list into pages. The admin
 * paths come from the app's own route table, so a new route is tested without being listed here.
 */
import { expect, it } from 'vitest';
import { startSession } from './accounts/people';
import { api } from './api';
import { Faults } from './faults';
import { pageOf } from './paging';
import { family } from './request';
import { makeWorld } from './world';

it('lets only administrators to whatever lies under /admin', async () => {
  const world = makeWorld();
  const app = api(world, new Faults());
  const student = startSession(world, world.people.find(({ isAdmin }) => !isAdmin)!).token;
  const guarded = app.routes.filter(
    ({ path, method }) => path.startsWith('/admin/') && method !== 'ALL',
  );
  // Without this, a filter that finds nothing would let the loop pass with no route asked.
  expect(guarded.length).toBeGreaterThan(5);
  for (const { method, path } of guarded) {
    const ask = async (headers = {}) =>
      (await app.request(path.replace(/:\w+/g, '1'), { method, headers })).status;
    expect(await ask(), `${method} ${path} without a session`).toBe(401);
    expect(await ask({ Authorization: `Bearer ${student}` }), `${method} ${path}`).toBe(403);
  }
});

it('cuts a long list into pages', async () => {
  const letters = family().get('/', (c) =>
    c.json(pageOf(c, ['a', 'b', 'c', 'd', 'e'], (letter) => letter.toUpperCase())),
  );
  // Five letters by two make three pages: page 3 holds the one left over, and page 4 is empty but
  // still gets a reply.
  for (const [query, data, page, last_page] of [
    ['', ['A', 'B', 'C', 'D', 'E'], 1, 1],
    ['?page=1&per_page=2', ['A', 'B'], 1, 3],
    ['?page=3&per_page=2', ['E'], 3, 3],
    ['?page=4&per_page=2', [], 4, 3],
    ['?page=x&per_page=0', ['A', 'B', 'C', 'D', 'E'], 1, 1],
  ] as const) {
    const reply = await letters.request(`/${query}`);
    expect(await reply.json(), query).toEqual({ data, total: 5, page, last_page });
  }
});
