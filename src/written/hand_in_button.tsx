/*
 * Draws the button that hands a script in, with a spinner and another label while that is under
 * way. `busy` changes the look alone: whoever uses the button turns `enabled` off as well to stop
 * presses.
 */
import './hand_in_button.css';
import { Send } from 'lucide-react';
import { Button, Spinner } from '../kit/look/button';
import { Row } from '../kit/look/layout';

interface Props {
  children: string;
  enabled: boolean;
  busy: boolean;
  large?: boolean;
  onPress: () => unknown;
  'data-key': string;
}

/** Hands the script in: green in both schemes, and at once. */
export function HandInButton({ children, enabled, busy, large, onPress, ...key }: Props) {
  const icon = busy ? (
    <Row>
      <Spinner size={18} />
    </Row>
  ) : (
    <Send size={18} />
  );
  return (
    <div className="hand-in" data-large={large || undefined}>
      <Button icon={icon} busy={false} disabled={!enabled} onPress={() => onPress()} {...key}>
        {busy ? 'জমা হচ্ছে…' : children}
      </Button>
    </div>
  );
}
