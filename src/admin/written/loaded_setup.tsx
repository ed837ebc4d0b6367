import './loaded_setup.css';
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { type Load, Loaded, useRecords } from '../../kit/page/load';
import { Records } from '../../kit/page/records';
import type { JsonMap } from '../../util/parse';
import type { WrittenSetup } from './written_setup';

interface SetupLoad extends Load<JsonMap> {
  /** The record as it came last, also where it can't be had anew; nothing before the first. */
  last: JsonMap | undefined;
}

/** Loads an exam's set-up record for the page that shows it, and for the steps that are taken there. */
export function useSetupRecord(setup: WrittenSetup): SetupLoad {
  const load = useRecords(() => setup.read(), [setup]);
  const { value } = load;
  const [last, setLast] = useState(value);
  if (value && value !== last) setLast(value);
  useEffect(() => setup.enter(), [setup]);
  useLayoutEffect(() => {
    if (value) Object.assign(setup, { record: value });
  }, [setup, value]);
  return { ...load, last };
}

/**
 * Shows the record. Where it can't be had anew the reason stands in its place. What somebody has typed into
 * the cards, and the place to which they had scrolled, are there again with it.
 */
export function LoadedSetup(props: { of: SetupLoad; children: (record: JsonMap) => ReactNode }) {
  const { value, last, records } = props.of;
  const reason = !value && <Loaded of={props.of}>{() => null}</Loaded>;
  if (!last || !records) return reason;
  return (
    <div className="setup-kept" data-gone={!value || undefined}>
      <div>
        <Records asked={records}>{props.children(last)}</Records>
      </div>
      {reason && (
        <div className="setup-reason">
          <div>{reason}</div>
        </div>
      )}
    </div>
  );
}
