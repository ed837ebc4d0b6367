import { Text } from '../../../kit/look/text';

/** What a card has to say of the last press on it: the message at the foot of the page would lie over the next. */
export const CardWord = ({ children }: { children: string }) =>
  children && (
    <div role="alert">
      <Text size={13.5} color="error">
        {children}
      </Text>
    </div>
  );
