import { useEffect, useState } from 'react';
import { useValue } from '../../../kit/look/use_value';
import { useAgain } from '../../../kit/page/comeback';
import { useUnsaved } from '../../../kit/page/unsaved';
import { isSameValue } from '../../../util/same';
import { Setup } from './setup';

/** A `Setup` with its card: it loads when that appears, and holds what nobody has saved yet. */
export function useSetup<D extends object>(of: ConstructorParameters<typeof Setup<D>>[0]) {
  const [setup] = useState(() => new Setup<D>(of));
  const state = useValue(setup.state);
  useEffect(() => void setup.load(), [setup]);
  useAgain('visit', () => setup.asked, setup.load);
  const { record, failure, typed, isSaving } = state;
  const draft = setup.draftIn(state);
  const before = setup.draftIn({ ...state, typed: {} });
  const names = Object.keys(typed) as (keyof D)[];
  useUnsaved(names.some((name) => !isSameValue(draft[name], before[name])));
  return {
    setup,
    draft,
    set:
      <K extends keyof D>(name: K) =>
      (value: D[K]) =>
        setup.type({ [name]: value } as unknown as Partial<D>),
    /** None before the first has come. */
    record,
    failure,
    isSaving,
  };
}
