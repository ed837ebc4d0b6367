import { useSyncExternalStore } from 'react';
import { hasLine, watchLine } from '../../../device/line';
import { Text } from '../../../kit/look/text';

/** Why nothing moves, while the device has no line; else what stands there besides. */
export const LineNote = ({ children }: { children?: string }) =>
  useSyncExternalStore(watchLine, hasLine) ? (
    children && <Text note>{children}</Text>
  ) : (
    <Text note color="marked">
      ইন্টারনেট নেই — এলে এখান থেকেই আবার চলবে
    </Text>
  );
