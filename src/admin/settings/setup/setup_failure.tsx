import { PartFailure } from '../../shared/part_failure';

/** Why the fields below don't show what is stored. */
export const SetupFailure = (props: { failure: unknown; setup: { load: () => Promise<void> } }) =>
  Boolean(props.failure) && (
    <PartFailure
      of={{ state: { is: 'failed', failure: props.failure }, reload: props.setup.load }}
    />
  );
