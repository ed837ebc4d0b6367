/*
 * Shows one administrator as a card with name, number, tags, contacts and last activity. It keeps
 * no state and sends nothing: the caller's `onRemove` does the removing, and its absence also
 * hides the button. Two helpers turn the raw record into tags and an activity line, so that
 * missing fields never reach the layout.
 */
import { ShieldUser, UserMinus } from 'lucide-react';
import type { Color } from '../../kit/look/box';
import { IconButton } from '../../kit/look/button';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asFlag, asText, type JsonMap } from '../../util/parse';
import { RoleSign } from '../shared/accounts/initial';
import { Tag } from '../shared/tag';

/** One administrator. Nobody removes themselves: then there is no `onRemove`. */
export function AdminCard({ admin, onRemove }: { admin: JsonMap; onRemove?: () => unknown }) {
  return (
    <Card padding={12} data-key={`admin-${asText(admin.id)}`}>
      <Row gap={12} align="start">
        <RoleSign icon={ShieldUser} color="ink" />
        <Column grow gap={2}>
          <Row gap={[2, 6]} wrap>
            <Text weight={700}>{asText(admin.name).trim() || 'নাম নেই'}</Text>
            <Text note>{`#${asText(admin.id)}`}</Text>
            {tagsOf(admin).map(([tag, color]) => (
              <Tag key={tag} color={color}>
                {tag}
              </Tag>
            ))}
          </Row>
          {[admin.mobile, admin.email].map(asText).map(
            (contact) =>
              contact && (
                <Text key={contact} size={14} selectable>
                  {contact}
                </Text>
              ),
          )}
          <Text note>{activityOf(admin)}</Text>
        </Column>
        {onRemove && (
          <IconButton
            icon={<UserMinus size={20} />}
            label="অ্যাডমিন থেকে বাদ দিন"
            color="error"
            onPress={onRemove}
          />
        )}
      </Row>
    </Card>
  );
}

/**
 * Tags come in a fixed order and can stand together. Their texts serve as React keys above, so no
 * two may be the same.
 */
function tagsOf({ is_me, is_checker, blocked }: JsonMap): [string, Color][] {
  return [
    ...(asFlag(is_me) ? [['আপনি', 'teal'] as [string, Color]] : []),
    ...(asFlag(is_checker) ? [['শিক্ষকও', 'brand'] as [string, Color]] : []),
    ...(asFlag(blocked) ? [['ব্লক করা', 'error'] as [string, Color]] : []),
  ];
}

/**
 * Joins up to two facts. With `joined_label` "X" and no `last_seen_label` the line reads "যোগ
 * দিয়েছেন X · প্যানেলে এখনো কিছু করেননি"; without `joined_label` only the second part is left.
 */
function activityOf({ joined_label, last_seen_label }: JsonMap): string {
  // The loose comparison catches undefined as well as null, so a field left out of the reply
  // counts as never seen.
  const seen =
    last_seen_label == null ? 'প্যানেলে এখনো কিছু করেননি' : `শেষ কাজ ${asText(last_seen_label)}`;
  return joined_label == null ? seen : `যোগ দিয়েছেন ${asText(joined_label)} · ${seen}`;
}
