import { ChevronRight } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../../kit/look/button';
import { Box, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';

interface SectionProps {
  title: string;
  /** The way to all of what is shown here. */
  onAll?: () => void;
  children: ReactNode;
}

/** A part of the dashboard under its heading. */
export const Section = ({ title, onAll, children }: SectionProps) => (
  <section className="dashboard-section">
    <Row justify="between" minHeight={28}>
      <Text heading={2}>{title}</Text>
      {onAll && (
        <Box margin={[-8, -12, -8, 0]}>
          <Button kind="text" onPress={onAll}>
            সব দেখুন
            <ChevronRight size={16} />
          </Button>
        </Box>
      )}
    </Row>
    {children}
  </section>
);
