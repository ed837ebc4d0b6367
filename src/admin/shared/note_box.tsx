import type { ReactNode } from 'react';
import { Box } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

/** A note above controls: what to know before changing something. */
export const NoteBox = ({ children }: { children: ReactNode }) => (
  <Box background="gold-wash" border="gold-line" radius={10} padding={[10, 12]}>
    {typeof children === 'string' ? (
      <Text size={13.5} height={1.65} color="marked">
        {children}
      </Text>
    ) : (
      children
    )}
  </Box>
);
