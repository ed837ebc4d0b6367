import { useValue } from '../../../kit/look/use_value';
import type { RuleSaves } from './rule_saves';

/** Controls rest while another one's change is on its way. The own one shows that itself, and keeps the focus. */
export function useIsOff({ saving }: RuleSaves): (control: string) => boolean {
  const now = useValue(saving);
  return (control) => now !== null && now !== control;
}
