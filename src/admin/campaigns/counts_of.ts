import type { JsonMap } from '../../util/parse';
import { asCount } from '../shared/figures';

/** Several counts of a record at once. */
export const countsOf = <K extends string>(record: JsonMap, ...names: K[]): Record<K, number> =>
  Object.fromEntries(names.map((name) => [name, asCount(record[name])])) as Record<K, number>;
