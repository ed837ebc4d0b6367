/*
 * Shows one logged request as a pressable row of three lines: the action and whose it was, then
 * name and time, then the technical details. A press opens a dialog with the whole record as
 * indented JSON, including fields that the row leaves out.
 */
import { CircleAlert, CircleCheck } from 'lucide-react';
import { Dialog } from '../../../kit/layers/dialog';
import { Button, Pressable } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asInt, asText, type JsonMap } from '../../../util/parse';
import { StudentIdTag } from '../../../widgets/people/student_id';
import { Tag } from '../../shared/tag';

/** One request. A press shows all that is known of it. */
export function ActivityRow({ activity }: { activity: JsonMap }) {
  const page = usePage();
  const text = (name: string) => asText(activity[name]);
  const status = asInt(activity.status) ?? 0;
  // Codes from 400 up are errors in HTTP, so 302 gets the check mark and 404 the alert. An empty
  // label lets the path stand as the heading instead.
  const [isFine, action] = [status < 400, text('action_label')];
  const show = () =>
    void page.dialog((close) => (
      <Dialog
        title={action || 'সারি'}
        actions={
          <Button kind="text" onPress={() => close()}>
            ঠিক আছে
          </Button>
        }
      >
        <Text mono size={12} weight={400} selectable>
          {JSON.stringify(activity, null, 2)}
        </Text>
      </Dialog>
    ));
  // Empty parts are filtered out before joining, so no separator is left dangling. GET, /exams,
  // 200 and a duration of 35 without an address give 'GET /exams → 200 • 35ms'. The duration is
  // tested first because 'ms' alone would not count as empty.
  return (
    <Pressable onPress={show} padding={[7, 0]}>
      <Row gap={10} align="start">
        <Icon of={isFine ? CircleCheck : CircleAlert} size={18} color={isFine ? 'teal' : 'error'} />
        <Column grow>
          <Row gap={6}>
            <Text weight={600} lines={1}>
              {action || text('path')}
            </Text>
            <StudentIdTag id={activity.user_id} compact />
            {asFlag(activity.is_admin) && <Tag color="green">অ্যাডমিন</Tag>}
          </Row>
          <Text size={13.5} lines={1}>
            {[text('name'), text('at_label')].filter(Boolean).join(' • ')}
          </Text>
          <Text note lines={1}>
            {[
              `${text('method')} ${text('path')} → ${status}`,
              text('duration_ms') && `${text('duration_ms')}ms`,
              text('ip'),
            ]
              .filter(Boolean)
              .join(' • ')}
          </Text>
        </Column>
      </Row>
    </Pressable>
  );
}
