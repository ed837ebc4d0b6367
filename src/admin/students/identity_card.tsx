/*
 * Shows a student's name, id, standing and contact details in one card. Flags of the account turn
 * into tags, each drawn only where its flag is set, while the contact details and dates keep their
 * place and show a fallback when missing. A blocked account also gets a banner with the reason at
 * the bottom.
 */
import { Award, BadgeCheck, Ban, Mail, Phone, ShieldUser, Target } from 'lucide-react';
import type { ReactNode } from 'react';
import { Card, Column, Divider, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Tinted } from '../../kit/look/tinted';
import { asFlag, asText, type JsonMap } from '../../util/parse';
import { StudentIdTag } from '../../widgets/people/student_id';
import { Initial } from '../shared/accounts/initial';
import { CopyField } from '../shared/copy_field';
import { Tag } from '../shared/tag';

/** Who the student is, and how to reach them. */
export function IdentityCard({ user }: { user: JsonMap }) {
  // Used twice: for the colour of the initial and for the tag, which therefore agree.
  const isPremium = asFlag(user.is_premium);
  // The banner at the end needs both this flag and a reason. A reason that is still stored after
  // the block was lifted isn't shown, and a block without a reason has only its tag.
  const isBlocked = asFlag(user.blocked);
  // The two date labels fall back with ??, so only null or undefined brings the dash or the words
  // for "never". An empty label stays empty.
  return (
    <Card gap={12} radius={16} data-key="student-identity">
      <Row gap={12} align="start">
        <Initial name={user.name} color={isPremium ? 'deep-gold' : 'primary'} large />
        <Column grow gap={6} align="start">
          <Row gap={6} width="100%">
            <CopyField value={user.name} label="নাম" placeholder="—" bold />
            <StudentIdTag id={user.id} />
          </Row>
          <Row gap={6} wrap>
            {isPremium && (
              <Tag icon={Award} color="gold">
                প্রিমিয়াম
              </Tag>
            )}
            {isBlocked && (
              <Tag icon={Ban} color="error">
                ব্লক করা
              </Tag>
            )}
            {asFlag(user.is_admin) && (
              <Tag icon={ShieldUser} color="ink">
                অ্যাডমিন
              </Tag>
            )}
            {asFlag(user.mobile_verified) && (
              <Tag icon={BadgeCheck} color="teal">
                মোবাইল যাচাই
              </Tag>
            )}
            {asText(user.target_track) && (
              <Tag icon={Target} color="primary">
                {asText(user.target_track)}
              </Tag>
            )}
          </Row>
        </Column>
      </Row>
      <Divider />
      <Row gap={[8, 18]} wrap align="start">
        <Labelled label="মোবাইল">
          <CopyField value={user.mobile} label="মোবাইল" icon={Phone} placeholder="নম্বর নেই" />
        </Labelled>
        <Labelled label="ইমেইল">
          <CopyField value={user.email} label="ইমেইল" icon={Mail} placeholder="ইমেইল নেই" />
        </Labelled>
        <Labelled label="যোগ দিয়েছেন">{asText(user.joined_label ?? '—')}</Labelled>
        <Labelled label="সর্বশেষ সক্রিয়">{asText(user.last_active_label ?? 'কখনো নয়')}</Labelled>
      </Row>
      {isBlocked && user.blocked_reason != null && (
        <Tinted
          tone="error"
          icon={<Ban size={18} />}
          headline={`ব্লকের কারণ: ${asText(user.blocked_reason)}`}
        />
      )}
    </Card>
  );
}

/**
 * Puts a small caption over a value. A plain string gets its text style here, whereas an element
 * such as CopyField is placed as it is, because it brings its own look. A caller who passes a bare
 * number would get it unstyled, so values go through asText first.
 */
const Labelled = ({ label, children }: { label: string; children: ReactNode }) => (
  <Column align="start">
    <Text note>{label}</Text>
    {typeof children === 'string' ? (
      <Text size={13.5} weight={500} height={1.9}>
        {children}
      </Text>
    ) : (
      children
    )}
  </Column>
);
