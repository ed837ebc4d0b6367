import type { Asked } from './request';

/** The page of a long list that was asked for, with what the client needs to ask for the others. */
export function pageOf<R, Reply>(c: Asked, records: R[], reply: (record: R) => Reply) {
  const asked = (key: string, usual: number) =>
    Math.max(1, Math.trunc(Number(c.req.query(key))) || usual);
  const page = asked('page', 1);
  const size = asked('per_page', 30);
  return {
    data: records.slice((page - 1) * size, page * size).map(reply),
    total: records.length,
    page,
    last_page: Math.max(1, Math.ceil(records.length / size)),
  };
}
