/*
 * Fills the place of an empty list with an icon, a title, an optional note and a button that leads
 * to the exams. The caller chooses the icon and the words, while the button and its target are the
 * same everywhere.
 */
import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Box, Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { usePage } from '../kit/page/page_context';
import { ExamHomeScreen } from '../pages';

interface Props {
  icon: LucideIcon;
  title: string;
  /**
   * A smaller note under the title; without it no empty text element is left in the column.
   */
  children?: ReactNode;
}

/** In place of what a student who has done nothing yet will find here, with the way to begin. */
export function FirstStep({ icon, title, children }: Props) {
  const page = usePage();
  // The radius of 38 is half of the 76 pixel sides, which makes the box a circle. Change them
  // together.
  return (
    <Column align="center" justify="center" gap={10} padding={32} grow minHeight={320}>
      <Box padding={20} radius={38} background="teal-wash" width={76} height={76}>
        <Icon of={icon} size={36} color="primary" />
      </Box>
      <Text size={17} weight={700} align="center" height={1.45}>
        {title}
      </Text>
      {children && (
        <Text note align="center">
          {children}
        </Text>
      )}
      <Box margin={[8, 0, 0, 0]}>
        <Button kind="brand" fit onPress={() => void page.push(<ExamHomeScreen />)}>
          পরীক্ষা দিন
        </Button>
      </Box>
    </Column>
  );
}
