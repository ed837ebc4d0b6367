/*
 * Checks how loosely typed backend values are turned into numbers, ids, texts, maps and lists. A
 * value that doesn't fit yields null or an empty value instead of an exception, which callers can
 * rely on.
 */
import { expect, test } from 'vitest';
import { asFlag, asId, asInt, asList, asMap, asNum, asRecords, asText } from './parse';

// The sign is split off before conversion, because JavaScript reads a signed hex text such as
// -0x1F as NaN.
test.each([
  ['১২', 12],
  [' 3.5 ', 3.5],
  ['৩.৫', 3.5],
  ['-0x1F', -31],
  ['+1.5e+2', 150],
  ['০', 0],
  [true, 1],
  [false, 0],
  ['', null],
  ['  ', null],
  [null, null],
  [undefined, null],
  ['12abc', null],
  ['1.', 1],
  ['.5', 0.5],
  ['৪৫ টাকা', null],
  ['1,200', null],
  ['0b1', null],
  [[12], null],
  [{}, null],
  ['Infinity', Number.POSITIVE_INFINITY],
  ['infinity', null],
])('asNum(%j) is %j', (value, number) => {
  expect(asNum(value)).toBe(number);
});

test('a long row of digits does not hold up the client', () => {
  expect(asNum(`${'1'.repeat(100_000)}x`)).toBeNull();
});

// Truncating -0.5 gives -0, which toBe tells apart from 0; adding 0 afterwards removes the sign.
test.each([
  ['7.9', 7],
  ['-7.9', -7],
  ['-0.5', 0],
  ['NaN', null],
  ['1e999', null],
  ['abc', null],
])('asInt(%j) is %j', (value, number) => {
  expect(asInt(value)).toBe(number);
});

test.each([
  [42, 42],
  ['42', 42],
  ['4.2', null],
  ['', null],
  [true, null],
  [null, null],
])('asId(%j) is %j', (value, id) => {
  expect(asId(value)).toBe(id);
});

// Ids in text become numbers, and 0 stays a valid id because only null drops a record.
test('a record without an id is none', () => {
  const list = [
    { id: '7', name: 'a' },
    { name: 'b' },
    { id: null },
    { id: 4.5 },
    8,
    null,
    { id: 0 },
  ];
  expect(asRecords(list)).toEqual([{ id: 7, name: 'a' }, { id: 0 }]);
  expect(asRecords({ id: 7 })).toEqual([]);
});

test('a value of another shape leaves a gap, never a failure', () => {
  const odd = [null, undefined, 7, 'x', true, [1], { a: 1 }];
  expect(odd.map(asText)).toEqual(['', '', '7', 'x', 'true', '', '']);
  expect(odd.map(asMap)).toEqual([{}, {}, {}, {}, {}, {}, { a: 1 }]);
  expect(odd.map(asList)).toEqual([[], [], [], [], [], [1], []]);
  expect([...odd, 'true', 1].map(asFlag).filter(Boolean)).toHaveLength(1);
});
