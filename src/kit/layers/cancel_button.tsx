import { useContext } from 'react';
import { Button, Sending } from '../look/button';

interface Props {
  busy?: boolean;
  /** Where it says something else than that nothing is done. */
  label?: string;
  onPress: () => void;
}

/** Leaves a dialog as it is, but not while what stands in it is being saved. */
export const CancelButton = ({ busy, label = 'বাতিল', onPress }: Props) => (
  <Button
    kind="text"
    color="muted"
    disabled={useContext(Sending) === 'running' || busy}
    onPress={onPress}
  >
    {label}
  </Button>
);
