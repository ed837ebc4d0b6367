/*
 * Checks which typed fields become a request body and which are refused.
 */
import { expect, test } from 'vitest';
import { Refusal } from '../../../util/failure';
import { EMPTY_RELEASE, releaseBody } from './new_release';

test('a release needs its code and a name, in whatever digits they are typed', () => {
  const typed = { ...EMPTY_RELEASE, code: ' 46 ', name: ' 1.0.5 ' };
  const body = {
    version_code: 46,
    version_name: '1.0.5',
    notes: '',
    is_mandatory: false,
    requires_reinstall: false,
  };
  expect(releaseBody(typed)).toEqual(body);
  expect(releaseBody({ ...typed, code: '৪৬', name: '১.০.৫' })).toEqual(body);
  // Each case spoils one field of an otherwise good form: a blank code, a code that is not whole,
  // a blank name.
  for (const wrong of [{ code: ' ' }, { code: '4.6' }, { name: '  ' }]) {
    expect(() => releaseBody({ ...typed, ...wrong })).toThrow(Refusal);
  }
});
