import { ascii } from '../../../util/digits';
import { Refusal } from '../../../util/failure';
import type { JsonMap } from '../../../util/parse';
import { readWhole } from '../../../util/typed_number';

export const EMPTY_RELEASE = {
  code: '',
  name: '',
  notes: '',
  isMandatory: false,
  needsReinstall: false,
};

/** What the backend is sent of a new release; without its code and its name it is refused. */
export function releaseBody(typed: typeof EMPTY_RELEASE): JsonMap {
  const code = readWhole(typed.code, null);
  const name = ascii(typed.name.trim());
  if (code === null || !name) {
    throw new Refusal('versionCode (সংখ্যা) ও সংস্করণের নাম দুটোই দিন।');
  }
  return {
    version_code: code,
    version_name: name,
    notes: typed.notes.trim(),
    is_mandatory: typed.isMandatory,
    requires_reinstall: typed.needsReinstall,
  };
}
