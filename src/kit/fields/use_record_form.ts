import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { asRecords, type RecordMap } from '../../util/parse';
import { useValue } from '../look/use_value';
import { useAgain } from '../page/comeback';
import type { Loading } from '../page/load';
import { type FormOf, RecordForm } from './record_form';

/**
 * The fields of a record all of which is saved together: see `RecordForm`. It shows the record as it is as
 * soon as that has been read, and what somebody has typed stays. What is saved goes out by `save`.
 */
export function useRecordForm<R, D extends object>(of: FormOf<R, D>) {
  const fields = useFields(of);
  const { form } = fields;
  useEffect(() => void form.load(), [form]);
  useAgain('visit', () => form.asked, form.load);
  return fields;
}

/** A `useRecordForm` for a page that loads the record itself: it shows what the page shows, and asks only to save. */
export function useLoadedForm<R, D extends object>(
  { value, busy, failure, heard }: Loading<R>,
  of: Omit<FormOf<R, D>, 'known'>,
) {
  const fields = useFields({ ...of, known: value });
  const { form } = fields;
  const hear = useEffectEvent(() => {
    if (value !== undefined && !failure) form.know(value, heard.now);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: it hears of each new one
  useLayoutEffect(() => hear(), [value]);
  // The same may have come anew.
  useLayoutEffect(() => {
    if (!busy) hear();
  }, [busy]);
  return fields;
}

function useFields<R, D extends object>(of: FormOf<R, D>) {
  const [form] = useState(() => new RecordForm<R, D>(of));
  const state = useValue(form.state);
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
    /** Asks for it again. */
    reload: form.load,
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

/** A record with all of its kind, where its form offers the others too. */
export interface Among {
  /** None for a new one. */
  record: RecordMap | undefined;
  /** None until they have come. */
  all: readonly RecordMap[] | undefined;
}

export const recordAmong =
  (id: number, list: () => Promise<unknown>) => async (): Promise<Among | undefined> => {
    const all = asRecords(await list());
    const record = all.find((one) => one.id === id);
    return record && { record, all };
  };
