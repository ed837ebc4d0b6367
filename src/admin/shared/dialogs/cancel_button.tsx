import { useContext } from 'react';
import { Button, Sending } from '../../../kit/look/button';

/** Leaves a dialog as it is, but not while what stands in it is being saved. */
export const CancelButton = ({ busy, onPress }: { busy?: boolean; onPress: () => void }) => (
  <Button kind="text" color="muted" disabled={useContext(Sending) || busy} onPress={onPress}>
    বাতিল
  </Button>
);
