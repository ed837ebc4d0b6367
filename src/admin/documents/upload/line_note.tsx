import { useSyncExternalStore } from 'react';
import { hasLine, watchLine } from '../../../device/line';
import { Text } from '../../../kit/look/text';

/** Says that the device is offline, while it is; otherwise shows its children. */
export const LineNote = ({ align, children }: { align?: 'center'; children?: string }) =>
  useSyncExternalStore(watchLine, hasLine) ? (
    children && (
      <Text note align={align}>
        {children}
      </Text>
    )
  ) : (
    <Text note align={align} color="marked">
      ইন্টারনেট নেই — এলে এখান থেকেই আবার চলবে
    </Text>
  );
