import { useContext } from 'react';
import { Button, Sending } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import { usePage } from '../kit/page/page_context';

/**
 * The way on for somebody who has a code already: phones end the client while its owner reads the code
 * elsewhere. It rests while the form around it asks for a code: the reply would lead back to the beginning.
 */
export function CodeAtHand({ onPress }: { onPress: () => void }) {
  const page = usePage();
  return (
    <Column align="center">
      <Button
        kind="text"
        disabled={useContext(Sending) === 'running'}
        onPress={() => page.attempt(onPress)}
      >
        কোড পেয়েছি
      </Button>
    </Column>
  );
}
