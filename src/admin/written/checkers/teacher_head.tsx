/*
 * Puts a title beside a button that opens the teachers' screen on top of the current page. The
 * press does not wait for that screen: the result of the push is dropped.
 */
import { Users } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Box, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { AdminTeachersScreen } from '../../pages';

/** Above a card about teachers, with the way to their desk. */
export function TeacherHead({ title }: { title: string }) {
  const page = usePage();
  return (
    <Row gap={[0, 8]} wrap justify="between">
      <Box>
        <Text heading={2}>{title}</Text>
      </Box>
      <Button
        kind="text"
        fit
        small
        icon={<Users size={18} />}
        onPress={() => void page.push(<AdminTeachersScreen />)}
      >
        শিক্ষক তালিকা
      </Button>
    </Row>
  );
}
