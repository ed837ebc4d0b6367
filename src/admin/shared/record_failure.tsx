import type { ComponentProps } from 'react';
import { OldContent } from '../../kit/page/old_content';
import { PartFailure } from './part_failure';

interface Props {
  /** A `useRecordForm`. */
  of: ComponentProps<typeof OldContent>['of'] & { record?: unknown };
}

/**
 * Says above the fields of a form that its record could not be read, so that they may be out of date. Nothing
 * is saved until it has been read.
 */
export function RecordFailure({ of }: Props) {
  const { failure, reload, record } = of;
  if (!failure) return null;
  if (record) return <OldContent of={of} />;
  return <PartFailure of={{ state: { is: 'failed', failure }, reload }} />;
}
