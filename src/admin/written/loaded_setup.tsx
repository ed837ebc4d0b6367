import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { type Load, Loaded, useRecords } from '../../kit/page/load';
import { Records } from '../../kit/page/records';
import type { JsonMap } from '../../util/parse';
import type { WrittenSetup } from './written_setup';

/** Loads an exam's set-up record for the page that shows it, and for the steps that are taken there. */
export function useSetupRecord(setup: WrittenSetup): Load<JsonMap> {
  const load = useRecords(() => setup.read(), [setup]);
  const { value } = load;
  useEffect(() => setup.enter(), [setup]);
  useLayoutEffect(() => {
    if (value) Object.assign(setup, { record: value });
  }, [setup, value]);
  return load;
}

/**
 * Shows the record. Where it can't be had anew the reason stands in its place, and what somebody has
 * typed into the cards is there again with it.
 */
export function LoadedSetup(props: {
  of: Load<JsonMap>;
  children: (record: JsonMap) => ReactNode;
}) {
  const { value, records } = props.of;
  const [last, setLast] = useState(value);
  if (value && value !== last) setLast(value);
  return (
    <>
      {last && records && (
        <div hidden={!value}>
          <Records asked={records}>{props.children(last)}</Records>
        </div>
      )}
      {!value && <Loaded of={props.of}>{() => null}</Loaded>}
    </>
  );
}
