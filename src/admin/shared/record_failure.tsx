import type { ComponentProps } from 'react';
import { OldContent } from '../../kit/page/old_content';
import { PartFailure } from './part_failure';

interface Props {
  /** A `useRecordForm`. */
  of: ComponentProps<typeof OldContent>['of'] & { record?: unknown };
}

/** Above the fields of a form: why they may not show what is stored. Nothing is saved without it. */
export function RecordFailure({ of }: Props) {
  const { failure, reload, record } = of;
  if (!failure) return null;
  if (record) return <OldContent of={of} />;
  return <PartFailure of={{ state: { is: 'failed', failure }, reload }} />;
}
