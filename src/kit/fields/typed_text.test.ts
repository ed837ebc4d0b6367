/*
 * Runs `keepTyped` on strings in which a bar marks the cursor, first with the digits rule alone,
 * then with a limit alone.
 */
import { describe, expect, test } from 'vitest';
import { keepTyped } from './typed_text';

/** The text as a person sees it while typing, with the cursor as "|". */
function typing(before: string, typed: string, rule: Parameters<typeof keepTyped>[2]): string {
  // Each typed text needs its bar: without one the caret would be -1, and the slices would count
  // from the end.
  const caret = typed.indexOf('|');
  const kept = keepTyped(before, { text: typed.replace('|', ''), caret }, rule);
  return `${kept.text.slice(0, kept.caret)}|${kept.text.slice(kept.caret)}`;
}

describe('a field keeps', () => {
  test.each([
    ['digits, in the form that is sent, the cursor behind them', '12', '1a৫-|2', '15|2'],
    ['nothing of a word', '', 'abc|', '|'],
  ])('%s', (_, before, typed, kept) => {
    expect(typing(before, typed, { digits: true })).toBe(kept);
  });

  // With 'abcdX|efgh' and limit 4 the text is 5 over, which would cut all of 'abcdX'; the start it
  // shares with the old text, 'abcd', is kept instead, so only the X goes.
  test.each([
    ['all that fits', 'আমা', 'আমার|', 3, 'আমার|'],
    ['a vowel sign on the last letter of a full text', 'কলম', 'কলমি|', 3, 'কলমি|'],
    ['the start of a long paste', 'ab', 'abcdef|', 4, 'abcd|'],
    ['the end of a full text, not what is typed into its middle', 'abcd', 'abX|cd', 4, 'ab|cd'],
    ['the same, where the typed letter equals its neighbours', 'aaaa', 'aaa|aa', 4, 'aa|aa'],
    ['a text that was longer before, less what is deleted', 'abcdefgh', 'abc|efgh', 4, 'abc|efgh'],
    ['a text that was longer before, and nothing new', 'abcdefgh', 'abcdX|efgh', 4, 'abcd|efgh'],
    ['as much of a paste over a selection as had room there', 'abcd', 'aXYZ|d', 4, 'aXY|d'],
  ])('%s', (_, before, typed, limit, kept) => {
    expect(typing(before, typed, { limit })).toBe(kept);
  });
});
