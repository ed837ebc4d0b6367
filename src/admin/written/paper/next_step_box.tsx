import { CircleCheck } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Tinted } from '../../../kit/look/tinted';

/** Something is done, and one more step makes it work. */
export const NextStepBox = (props: { message: string; label: string; onPress: () => unknown }) => (
  <Tinted tone="primary" icon={<CircleCheck size={20} />} headline={props.message}>
    <Button onPress={props.onPress}>{props.label}</Button>
  </Tinted>
);
