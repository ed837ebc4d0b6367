import './message_box.css';
import type { ReactNode } from 'react';
import { Text } from '../../kit/look/text';

/** What the last step has come to, or what is wrong with the exam as it stands. */
export const MessageBox = (props: { text: string; isError?: boolean; children?: ReactNode }) => (
  <div
    className="written-message"
    data-error={props.isError || undefined}
    role={props.isError ? 'alert' : 'status'}
  >
    <Text size={13} weight={600} color={props.isError ? 'on-error-container' : 'primary'}>
      {props.text}
    </Text>
    {props.children}
  </div>
);
