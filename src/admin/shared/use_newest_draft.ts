import { useDraft } from '../../kit/fields/use_draft';
import { useLoad } from '../../kit/page/load';
import { asRecords, type JsonMap, type RecordMap } from '../../util/parse';
import { isSameThing } from '../../util/same';

/**
 * What a form holds of a record all of which is saved together. The page that opens it may have stood
 * there for hours, so `list` is read anew: what nobody changes in the form stays as it is by now. Without
 * a `record` it is for a new one.
 */
export function useNewestDraft<D extends object>(
  record: RecordMap | undefined,
  list: () => Promise<unknown>,
  draftOf: (record: JsonMap) => D,
) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: a form is about one record all the time
  const records = useLoad(async () => (record ? asRecords(await list()) : []), [], {
    again: 'never',
  });
  const newest = records.value?.find(({ id }) => id === record?.id) ?? record;
  const start = draftOf(newest ?? {});
  const [typed, set] = useDraft<Partial<D>>(() => ({}));
  const draft: D = { ...start, ...typed };
  return {
    records,
    newest,
    draft,
    set,
    isChanged: !isSameThing(draft, start),
    /** Nothing is saved until it has been read. */
    isComing: record !== undefined && records.state.is === 'pending',
  };
}
