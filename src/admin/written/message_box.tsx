import './message_box.css';
import { type ReactNode, useEffect, useRef } from 'react';
import { Text } from '../../kit/look/text';

/** A notice about the state of an exam, or about what is wrong with it. */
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

/** The result of the last change. A failure is scrolled into view. */
export function StepMessage({ of }: { of: { text: string; isError: boolean } }) {
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // In newer browsers this returns a promise, which an effect must not return.
    if (of.isError) void box.current?.scrollIntoView({ block: 'nearest' });
  }, [of]);
  return (
    <div ref={box} className="written-step">
      <MessageBox {...of} />
    </div>
  );
}
