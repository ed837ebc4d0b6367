/*
 * Draws the top of a report: tags for category and status, its number, the line about the reporter
 * and the moment it was sent. The raw map is read through `asMap` and `asText`, and the words and
 * colours come from the label helpers, so a missing status counts as NEW and an unknown one is
 * shown as it stands. `When` can also be used by itself.
 */
import { Clock } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { momentWithAge } from '../../util/dates';
import { asMap, asText, type JsonMap } from '../../util/parse';
import { Tag } from '../shared/tag';
import { categoryLabel, statusColor, statusLabel, statusOf } from './report_labels';
import { ReporterLine } from './reporter_line';

/** What a report is about, how far it is, who sent it and when. */
export function ReportHead({ report }: { report: JsonMap }) {
  // A `user.mobile` that is empty or only spaces gives way to `report.contact` in the line below.
  const user = asMap(report.user);
  const status = statusOf(report);
  return (
    <Column gap={6}>
      <Row gap={6} align="start">
        <Row gap={6} wrap grow>
          {asText(report.category) && (
            <Tag color="gold">{categoryLabel(asText(report.category))}</Tag>
          )}
          <Tag color={statusColor(status)}>{statusLabel(status)}</Tag>
        </Row>
        <Text note whole>{`#${asText(report.id)}`}</Text>
      </Row>
      <ReporterLine
        name={user.name}
        mobile={asText(user.mobile).trim() ? user.mobile : report.contact}
        email={user.email}
      />
      <When at={report.created_at} />
    </Column>
  );
}

/** When something was reported; nothing where that is not known. */
export function When({ at }: { at: unknown }) {
  const told = momentWithAge(at);
  if (!told) return null;
  return (
    <Row gap={4}>
      <Icon of={Clock} size={14} color="muted" />
      <Text note>{told}</Text>
    </Row>
  );
}
