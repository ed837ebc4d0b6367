/*
 * Shows one student as a pressable card that leads to the profile. Name and contact can be copied
 * from within the card, and a row of tags below gives the exams, average, money spent and last
 * activity. Which of these appear depends on the data: the exam count is always there, the others
 * only where there is something to tell. The card itself loads nothing and leaves the opening to
 * its caller.
 */
import {
  Award,
  Ban,
  Banknote,
  ChevronRight,
  ClipboardCheck,
  Clock,
  Mail,
  Percent,
  Phone,
} from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { CardTitle, PressableCard } from '../../kit/look/pressable_card';
import { bn } from '../../util/digits';
import { groupedBnMoney } from '../../util/money';
import { asFlag, asInt, asText, type RecordMap } from '../../util/parse';
import { numberOf, pct } from '../../util/percent';
import { StudentIdTag } from '../../widgets/people/student_id';
import { Initial } from '../shared/accounts/initial';
import { CopyField } from '../shared/copy_field';
import { asCount } from '../shared/figures';
import { Tag } from '../shared/tag';

/** Who a student is, how to reach them, and the figures that one looks for first. */
export function StudentRow({ student, onOpen }: { student: RecordMap; onOpen: () => void }) {
  // Gives the initial its deep gold colour and adds the award icon after the id.
  const isPremium = asFlag(student.is_premium);
  // Shown in two places, as the card's border and as an icon, so that a blocked student stands out
  // in a long list.
  const isBlocked = asFlag(student.blocked);
  // Null means no average yet, and then the tag is left out. The test below is against null and
  // not for truth, because an average of 0 is a result and should be seen.
  const average = numberOf(student.avg_percent);
  // An unreadable or missing sum becomes 0, and 0 gets no tag. Here, unlike with the average, zero
  // tells nothing worth the room.
  const spent = asInt(student.spent) ?? 0;
  // Only one contact is shown, to keep the row short: the mobile number if its text isn't empty,
  // otherwise the e-mail address.
  return (
    <PressableCard
      onPress={onOpen}
      padding={12}
      background="surface"
      border={isBlocked ? 'error' : 'hairline'}
      radius={14}
      data-key={`student-${student.id}`}
    >
      <Row gap={12}>
        <Initial name={student.name} color={isPremium ? 'deep-gold' : 'primary'} />
        <Column grow gap={2} align="start">
          <Row gap={6} width="100%">
            <CopyField value={student.name} label="নাম" placeholder="—" bold />
            <StudentIdTag id={student.id} compact />
            {isPremium && <Icon of={Award} size={17} color="gold" />}
            {isBlocked && <Icon of={Ban} size={16} color="error" />}
          </Row>
          {asText(student.mobile) ? (
            <CopyField value={student.mobile} label="মোবাইল" icon={Phone} placeholder="নম্বর নেই" />
          ) : (
            <CopyField value={student.email} label="ইমেইল" icon={Mail} placeholder="নম্বর নেই" />
          )}
          <Row gap={6} wrap margin={[2, 0, 0, 0]}>
            <Tag icon={ClipboardCheck} color="teal">{`${bn(asInt(student.exams) ?? 0)} পরীক্ষা`}</Tag>
            {average !== null && <Tag icon={Percent} color="primary">{`গড় ${pct(average)}`}</Tag>}
            {spent > 0 && (
              <Tag icon={Banknote} color="deep-gold">
                {groupedBnMoney(asCount(spent))}
              </Tag>
            )}
            {student.last_active_label != null && (
              <Tag icon={Clock} color="muted">
                {asText(student.last_active_label)}
              </Tag>
            )}
          </Row>
        </Column>
        <CardTitle label={`${asText(student.name)} — শিক্ষার্থীর প্রোফাইল`}>
          <Icon of={ChevronRight} size={20} color="muted" />
        </CardTitle>
      </Row>
    </PressableCard>
  );
}
