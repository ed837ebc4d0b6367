import { useRecordForm } from '../../kit/fields/use_record_form';
import { useUnsaved } from '../../kit/page/unsaved';
import type { JsonMap } from '../../util/parse';

interface SettingsOf<D> {
  read: () => Promise<JsonMap>;
  /** The fields of a stored record. Of an empty one: what they show before it has come. */
  draftOf: (record: JsonMap) => D;
  secret?: keyof D;
}

/** The form of one card of the settings. Such a record always exists, and each save answers with it. */
export function useSettingsForm<D extends object>(of: SettingsOf<D>) {
  const { save, ...form } = useRecordForm<JsonMap, D>({
    ...of,
    draftOf: (record = {}) => of.draftOf(record),
  });
  useUnsaved(form.isChanged);
  return {
    ...form,
    save: (send: (draft: D) => Promise<JsonMap>) => save(send, (stored) => stored),
  };
}
