/*
 * Shows a person's name, or a word for a guest where it is blank, followed by copy fields for the
 * mobile number and the email address. The name is trimmed for display, while the other two are
 * handed to `CopyField` untouched.
 */
import { Mail, Phone, User } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asText } from '../../util/parse';
import { CopyField } from '../shared/copy_field';

/** Who reported something, with what there is to reach them by. Each value as the backend sent it. */
export function ReporterLine(props: { name?: unknown; mobile?: unknown; email?: unknown }) {
  // Spaces alone count as nothing: a mobile of '  ' gets no copy field.
  const has = (value: unknown) => asText(value).trim() !== '';
  return (
    <Row wrap gap={[2, 10]}>
      <Row gap={4}>
        <Icon of={User} size={14} color="muted" />
        <Text size={13.5} weight={600}>
          {asText(props.name).trim() || 'অতিথি'}
        </Text>
      </Row>
      {has(props.mobile) && (
        <CopyField value={props.mobile} label="নম্বর" icon={Phone} placeholder="—" />
      )}
      {has(props.email) && (
        <CopyField value={props.email} label="ইমেইল" icon={Mail} placeholder="—" />
      )}
    </Row>
  );
}
