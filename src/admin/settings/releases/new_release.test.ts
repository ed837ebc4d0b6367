import { expect, test } from 'vitest';
import { Refusal } from '../../../util/failure';
import { EMPTY_RELEASE, releaseBody } from './new_release';

test('a release needs its code in the digits of the build, and a name', () => {
  const typed = { ...EMPTY_RELEASE, code: ' 46 ', name: ' 1.0.5 ' };
  expect(releaseBody(typed)).toEqual({
    version_code: 46,
    version_name: '1.0.5',
    notes: '',
    is_mandatory: false,
    requires_reinstall: false,
  });
  for (const wrong of [{ code: '' }, { code: '৪৬' }, { code: '4.6' }, { name: '  ' }]) {
    expect(() => releaseBody({ ...typed, ...wrong })).toThrow(Refusal);
  }
});
