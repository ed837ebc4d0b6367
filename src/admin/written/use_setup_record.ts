import { useEffect, useLayoutEffect } from 'react';
import { type Load, useLoad } from '../../kit/page/load';
import type { JsonMap } from '../../util/parse';
import type { WrittenSetup } from './written_setup';

/** Loads an exam's set-up record for a page, and keeps it in `setup` for the changes that are made there. */
export function useSetupRecord(setup: WrittenSetup): Load<JsonMap> {
  const load = useLoad(() => setup.read(), [setup]);
  const { value } = load;
  useEffect(() => setup.enter(), [setup]);
  useLayoutEffect(() => {
    if (value) Object.assign(setup, { record: value });
  }, [setup, value]);
  return load;
}
