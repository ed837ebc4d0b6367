import './message_box.css';
import { type ReactNode, useEffect, useRef } from 'react';
import { Text } from '../../kit/look/text';

/** What is to be known of an exam as it stands, or is wrong with it. */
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

/** What the last step has come to. Why one has failed comes into sight, wherever it was taken. */
export function StepMessage({ of }: { of: { text: string; isError: boolean } }) {
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // Newer browsers answer a promise, which is nothing to give to React.
    if (of.isError) void box.current?.scrollIntoView({ block: 'nearest' });
  }, [of]);
  return (
    <div ref={box} className="written-step">
      <MessageBox {...of} />
    </div>
  );
}
