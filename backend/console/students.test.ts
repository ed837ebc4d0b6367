/*
 * Tests the search, the filters, the orders and the single page of the student desk against a
 * backend with thousands of people. One backend serves all the tests, which works because they
 * only read.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { asList, asMap, asText, type JsonMap } from '../../src/util/parse';
import { type Backend, startBackend } from '../backend';
import { asker } from '../testing';

let backend: Backend;
let get: (path: string) => Promise<JsonMap>;
beforeAll(async () => {
  backend = await startBackend();
  const ask = asker<JsonMap>(backend, 4);
  get = (path) => ask(`GET /admin${path}`);
});
afterAll(() => backend.stop());

/**
 * `rows` holds one page, while `total` counts everybody who matched.
 */
const find = async (query: string) => {
  const reply = await get(`/students?${query}`);
  return { ...reply, rows: asList(reply.data).map(asMap), total: Number(reply.total) };
};

test('one student among thousands is found by name, number and ID', async () => {
  const { people, crowd } = backend.world;
  expect(people.length).toBeGreaterThan(4000);
  // The lookup by mobile below expects exactly one id, which only holds while no two people share
  // a number.
  expect(new Set(people.map(({ mobile }) => mobile)).size).toBe(people.length);
  const wanted = people.find(({ id }) => id === crowd.first + 1234)!;
  const everybody = await find('sort=recent');
  expect(everybody).toMatchObject({ total: people.length, page: 1 });
  expect(everybody.rows).toHaveLength(30);
  // The last query joins a name to the final five digits of the number, as a name alone may belong
  // to several people.
  for (const q of [wanted.mobile, String(wanted.id), `${wanted.name} ${wanted.mobile.slice(-5)}`]) {
    const { rows } = await find(`sort=name&q=${encodeURIComponent(q)}`);
    expect(rows[0], q).toMatchObject({ id: wanted.id, name: wanted.name });
  }
  expect(await get(`/students/by-mobile/${wanted.mobile}`)).toMatchObject({
    user_ids: [wanted.id],
  });
});

test('every filter finds some, and every order puts the right ones first', async () => {
  const { total: all } = await find('sort=recent');
  for (const filter of ['paid', 'active', 'inactive', 'premium', 'blocked']) {
    const { total } = await find(`sort=recent&filter=${filter}`);
    // The two bounds catch a filter that matches nobody and one that is ignored and lets everybody
    // through.
    expect(total, filter).toBeGreaterThan(10);
    expect(total, filter).toBeLessThan(all);
  }
  // The sort and the field it goes by can differ in name: `score` is sent as `avg_percent`.
  for (const [sort, key] of [
    ['exams', 'exams'],
    ['score', 'avg_percent'],
    ['spent', 'spent'],
  ] as const) {
    // A null average would turn into 0 here. `toSorted` works on a copy, so the figures are
    // compared in the order they came.
    const figures = (await find(`sort=${sort}`)).rows.map((row) => Number(row[key]));
    expect(figures[0], sort).toBeGreaterThan(0);
    expect(figures, sort).toEqual(figures.toSorted((a, b) => b - a));
  }
});

test("a student's page has the figures of the list", async () => {
  // The biggest spender is taken, so that the payments expected below are there.
  const { rows } = await find('sort=spent&filter=active');
  const [row = {}] = rows;
  const { user, stats, growth, payments, attempts } = await get(`/students/${asText(row.id)}`);
  expect(user).toMatchObject({
    id: row.id,
    name: row.name,
    last_active_label: row.last_active_label,
  });
  expect(stats).toMatchObject({ exams: row.exams, avg_percent: row.avg_percent, spent: row.spent });
  expect(asList(growth)).toHaveLength(12);
  expect(asList(payments)).not.toEqual([]);
  expect(asList(attempts)).not.toEqual([]);
});
