import { TriangleAlert } from 'lucide-react';
import type { ReactNode } from 'react';
import { Box } from '../../../kit/look/layout';
import { Tinted } from '../../../kit/look/tinted';

/** A warning about a rule that overrides others or lacks something, with the buttons that change that. */
export const AlertBox = ({ text, children }: { text: string; children?: ReactNode }) => (
  <Tinted tone="orange" icon={<TriangleAlert size={19} />} headline={text}>
    {children && <Box padding={[10, 0, 0, 0]}>{children}</Box>}
  </Tinted>
);
