import { Refusal } from '../../../util/failure';
import type { JsonMap } from '../../../util/parse';

export const EMPTY_RELEASE = {
  code: '',
  name: '',
  notes: '',
  isMandatory: false,
  needsReinstall: false,
};

/** As many digits as a number holds without rounding, copied as the build tells them. */
const CODE = /^[0-9]{1,15}$/;

/** What the backend is sent of a new release; without its code and its name it is refused. */
export function releaseBody(typed: typeof EMPTY_RELEASE): JsonMap {
  const [code, name] = [typed.code.trim(), typed.name.trim()];
  if (!CODE.test(code) || !name) {
    throw new Refusal('versionCode (সংখ্যা) ও সংস্করণের নাম দুটোই দিন।');
  }
  return {
    version_code: Number(code),
    version_name: name,
    notes: typed.notes.trim(),
    is_mandatory: typed.isMandatory,
    requires_reinstall: typed.needsReinstall,
  };
}
