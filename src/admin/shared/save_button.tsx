import { type ReactNode, useContext } from 'react';
import { Button, Sending } from '../../kit/look/button';

interface Props {
  children?: string;
  /** The button's words while the form is being sent. */
  meanwhile?: string;
  icon?: ReactNode;
  disabled?: boolean;
  fit?: boolean;
}

/** Sends the form around it, and says so meanwhile. */
export function SaveButton(props: Props) {
  const { children = 'সংরক্ষণ করুন', meanwhile = 'সংরক্ষণ হচ্ছে…', icon, disabled, fit } = props;
  const isSending = useContext(Sending) === 'running';
  return (
    <Button submit fit={fit} icon={icon} disabled={disabled}>
      {isSending ? meanwhile : children}
    </Button>
  );
}
