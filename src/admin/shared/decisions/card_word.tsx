import { Text } from '../../../kit/look/text';

/**
 * The result of the last press, on the card itself: a message at the foot of the page would cover the next
 * card.
 */
export const CardWord = ({ children }: { children: string }) =>
  children && (
    <div role="alert">
      <Text size={13.5} color="error">
        {children}
      </Text>
    </div>
  );
