import { useContext } from 'react';
import { Button, Sending } from '../kit/look/button';
import { Column } from '../kit/look/layout';

/**
 * For who has a code already: phones end the client while its owner reads it elsewhere. Not while the
 * form around it asks for one: the reply would lead back to the beginning.
 */
export function CodeAtHand({ onPress }: { onPress: () => void }) {
  return (
    <Column align="center">
      <Button kind="text" disabled={useContext(Sending) === 'running'} onPress={onPress}>
        কোড পেয়েছি
      </Button>
    </Column>
  );
}
