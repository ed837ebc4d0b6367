import { PartFailure } from './part_failure';

interface Props {
  /** A `useRecordForm`. */
  of: { failure: unknown; form: { load: () => Promise<void> } };
}

/** Above the fields of a form: why they may not show what is stored. Nothing is saved without it. */
export const RecordFailure = ({ of: { failure, form } }: Props) =>
  Boolean(failure) && <PartFailure of={{ state: { is: 'failed', failure }, reload: form.load }} />;
