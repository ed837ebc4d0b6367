import { useEffect, useState } from 'react';
import { asRecords, type RecordMap } from '../../util/parse';
import { useValue } from '../look/use_value';
import { useAgain } from '../page/comeback';
import { type FormOf, RecordForm } from './record_form';

/**
 * The fields of a record all of which is saved together: see `RecordForm`. It shows the record as it is as
 * soon as that has been read, and what somebody has typed stays. What is saved goes out by `save`.
 */
export function useRecordForm<R, D extends object>(of: FormOf<R, D>) {
  const [form] = useState(() => new RecordForm<R, D>(of));
  const state = useValue(form.state);
  useEffect(() => void form.load(), [form]);
  useAgain('visit', () => form.asked, form.load);
  const { record, failure, typed, isSaving } = state;
  return {
    form,
    draft: form.draftIn(state),
    set:
      <K extends keyof D>(name: K) =>
      (value: D[K]) =>
        form.type({ [name]: value } as unknown as Partial<D>),
    /** As it was read last; none before the first has come. */
    record,
    /** Why it could not be read. */
    failure,
    isSaving,
    /** Something would be lost with the form. */
    isChanged: Object.keys(typed).length > 0,
    save: form.save.bind(form) as typeof form.save,
  };
}

/** How a form reads the one record that it is about, where the backend only tells them all. */
export const recordIn =
  (id: number, list: () => Promise<unknown>) => async (): Promise<RecordMap | undefined> =>
    asRecords(await list()).find((one) => one.id === id);
