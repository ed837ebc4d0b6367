import { asText, type JsonMap } from '../../../util/parse';

/** A text in one cell of a table that is pasted into a spreadsheet. */
const cell = (value: unknown): string => asText(value).replace(/[\t\r\n\v\f]+/g, ' ');

/**
 * The cell of a name, which strangers type: a spreadsheet must neither take it for a formula nor for an open
 * quotation.
 */
const nameCell = (name: unknown): string =>
  cell(name)
    .trim()
    .replace(/^[=+\-@"]/, "'$&");

export const tableOf = (signups: readonly JsonMap[]): string =>
  [
    'নাম\tনম্বর\tকবে',
    ...signups.map(({ name, mobile, at }) => [nameCell(name), cell(mobile), cell(at)].join('\t')),
  ].join('\n');

export const numbersOf = (signups: readonly JsonMap[]): string =>
  signups.map(({ mobile }) => cell(mobile)).join('\n');
