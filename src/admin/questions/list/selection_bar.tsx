import type { ReactNode } from 'react';
import { Button } from '../../../kit/look/button';
import { Box, ResponsiveCenter, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';

interface Props {
  count: number | string;
  /** Selects none any more. */
  onClear: () => void;
  maxWidth: number;
  /** What can be done with all of them. */
  children: ReactNode;
}

/** At the foot of a list while some of its questions are selected. */
export const SelectionBar = ({ count, onClear, maxWidth, children }: Props) => (
  <Box background="brand">
    <ResponsiveCenter maxWidth={maxWidth} padding={[8, 16]}>
      <Row gap={8} wrap justify="end">
        {/* On a phone it has a line of its own above two buttons. */}
        <Box grow minWidth={200}>
          <Row gap={8}>
            <Text weight={700} color="white" lines={1} grow>
              {count} টি নির্বাচিত
            </Text>
            <Button kind="text" fit small color="white" onPress={onClear}>
              মুছুন
            </Button>
          </Row>
        </Box>
        <Row gap={8}>{children}</Row>
      </Row>
    </ResponsiveCenter>
  </Box>
);
