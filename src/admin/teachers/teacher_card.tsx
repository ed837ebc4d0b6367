/*
 * Draws one teacher of the desk from a plain record and changes nothing itself. Whatever is
 * pressed, in the menu or on the buttons beside the chosen exams and courses, goes up through
 * `onAct` as a `TeacherAction`, and the parent decides what happens. `Who` shows name, contacts
 * and blocks, `workOf` puts the figures into one line, and `Chosen` draws the exams and the
 * courses in the same way.
 */
import './teacher_card.css';
import {
  Ban,
  ClipboardList,
  EllipsisVertical,
  Folder,
  type LucideIcon,
  Presentation,
} from 'lucide-react';
import type { ReactNode } from 'react';
import { MenuButton } from '../../kit/layers/menu';
import type { Color } from '../../kit/look/box';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { ProgressBar } from '../../kit/look/progress_bar';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { bnMoney } from '../../util/money';
import { asFlag, asRecords, asText, type RecordMap } from '../../util/parse';
import { RoleSign } from '../shared/accounts/initial';
import { asCount } from '../shared/figures';
import { Tag } from '../shared/tag';

/**
 * These are also the values of the menu's entries, which `onChoose` hands on unchanged. A new
 * action needs an entry in the menu and a handler in the parent.
 */
export type TeacherAction = 'exams' | 'courses' | 'block' | 'remove';

interface Props {
  teacher: RecordMap;
  /**
   * Tells only the action; the parent has to bind it to the teacher itself.
   */
  onAct: (action: TeacherAction) => void;
}

/** One teacher: how far they have come with their scripts, and whose scripts they get. */
export function TeacherCard({ teacher, onAct }: Props) {
  // Switches the sign, its colour and the wording of the menu entry, though the action stays
  // 'block' both ways. React writes a false data attribute out as "false", so `|| undefined` is
  // what keeps `data-blocked` off the cards of other teachers.
  const isBlocked = asFlag(teacher.blocked);
  const [pending, checked] = [asCount(teacher.pending), asCount(teacher.checked)];
  const exams = asRecords(teacher.exams);
  // Also decides what an empty row of exams says. With a course chosen it only notes that no exam
  // is chosen separately; without one it warns that the teacher gets no scripts now.
  const courses = asRecords(teacher.courses);
  return (
    <div
      className="teacher-card"
      data-key={`teacher-${teacher.id}`}
      data-blocked={isBlocked || undefined}
    >
      <Row gap={12} align="start">
        <RoleSign icon={isBlocked ? Ban : Presentation} color={isBlocked ? 'error' : 'teal'} />
        <Who teacher={teacher} />
        <MenuButton
          icon={<EllipsisVertical size={20} />}
          label="আরও"
          entries={[
            { value: 'exams', label: 'পরীক্ষা বাছুন (কোন পরীক্ষার খাতা)' },
            { value: 'courses', label: 'কোর্স বাছুন' },
            { value: 'block', label: isBlocked ? 'ব্লক তুলুন' : 'ব্লক করুন (খাতা দেখা বন্ধ)' },
            { value: 'remove', label: 'শিক্ষক থেকে বাদ দিন' },
          ]}
          onChoose={onAct}
        />
      </Row>
      <Column gap={6}>
        <Row justify="between" gap={8}>
          <Text size={12.5} weight={700}>{`দেখা শেষ ${bn(checked)}`}</Text>
          <Text size={12.5} weight={700} color={pending < 1 ? 'teal' : 'orange'}>
            {pending < 1 ? 'হাতে বাকি নেই' : `বাকি ${bn(pending)} টি খাতা`}
          </Text>
        </Row>
        <ProgressBar value={checked / (pending + checked)} height={7} color="teal" />
        <Text note>{workOf(teacher)}</Text>
      </Column>
      <Chosen
        icon={ClipboardList}
        none={
          courses.length > 0 ? 'আলাদা কোনো পরীক্ষা বাছা নেই' : 'কোনো পরীক্ষা বাছা নেই — এখন কোনো খাতা পাবেন না'
        }
        of={exams}
        look={{ color: 'teal' }}
      >
        <Button
          kind="text"
          small
          fit
          data-key={`teacher-exams-${teacher.id}`}
          onPress={() => onAct('exams')}
        >
          পরীক্ষা বাছুন
        </Button>
      </Chosen>
      <Chosen
        icon={Folder}
        none="কোনো কোর্স বাছা নেই"
        of={courses}
        look={{ color: 'muted', background: 'surface', border: 'hairline' }}
      >
        <Button kind="text" small fit onPress={() => onAct('courses')}>
          কোর্স বদলান
        </Button>
      </Chosen>
    </div>
  );
}

function Who({ teacher }: { teacher: RecordMap }) {
  // Trimmed, so that a reason made of spaces counts as none. It is shown only together with the
  // block, so one that is still in the record after unblocking stays hidden.
  const reason = asText(teacher.blocked_reason).trim();
  // Empty contacts are dropped first, so the separator stands only between two that exist, and the
  // whole line is left out when there are none.
  const contacts = [teacher.mobile, teacher.email].map(asText).filter(Boolean);
  return (
    <Column grow gap={2}>
      <Row gap={[2, 6]} wrap>
        <Text size={14.5} weight={700}>
          {asText(teacher.name).trim() || 'নাম নেই'}
        </Text>
        <Text note>{`#${teacher.id}`}</Text>
        {asFlag(teacher.blocked) && <Tag color="error">ব্লক — খাতা দেখা বন্ধ</Tag>}
        {asFlag(teacher.account_blocked) && <Tag color="error">অ্যাকাউন্ট ব্লক</Tag>}
        {asFlag(teacher.is_admin) && <Tag color="ink">অ্যাডমিনও</Tag>}
      </Row>
      {contacts.length > 0 && <Text note>{contacts.join(' · ')}</Text>}
      {asFlag(teacher.blocked) && reason && (
        <Text size={13.5} color="error">{`কারণ: ${reason}`}</Text>
      )}
    </Column>
  );
}

/** A line about a teacher's work: how many scripts, when the last one, and what they are owed. */
export function workOf(teacher: RecordMap): string {
  const today = asCount(teacher.done_24h);
  // These two are treated differently when they are null or undefined: without a last script the
  // line says nothing about it, but without a last visit it says that the teacher has never come
  // in.
  const { last_checked_label: checked, last_seen_label: seen } = teacher;
  // Conditions that don't hold leave `false`, which the filter removes. A teacher with 12 scripts
  // assigned, none in 24 hours, neither label and a rate of 0 gets just two parts: the 12 scripts,
  // and that they haven't come in yet. What they are owed depends on the rate, not on the sum:
  // with a rate of 0 it isn't shown, whatever `earned` says.
  return [
    `হাতে নিয়েছেন ${bn(asCount(teacher.assigned))}`,
    today > 0 && `২৪ ঘণ্টায় ${bn(today)}`,
    checked != null && `শেষ খাতা ${asText(checked)}`,
    seen == null ? 'এখনো ঢোকেননি' : `শেষ সক্রিয় ${asText(seen)}`,
    asCount(teacher.checker_rate) > 0 && `পাওনা ${bnMoney(asCount(teacher.earned))}`,
  ]
    .filter(Boolean)
    .join(' · ');
}

/** The exams or courses whose scripts a teacher gets, and the button that changes them. */
const Chosen = (props: {
  icon: LucideIcon;
  /**
   * Stands in for the pills when the list is empty; the button follows in either case, so a first
   * choice can be made from here.
   */
  none: string;
  of: readonly RecordMap[];
  /**
   * Spread over each pill of the row, which is how exams and courses are told apart by colour.
   */
  look: { color: Color; background?: Color; border?: Color };
  children: ReactNode;
}) => (
  <Row gap={6} wrap>
    <Icon of={props.icon} size={16} color="muted" />
    {props.of.length === 0 && <Text note>{props.none}</Text>}
    {props.of.map(({ id, title }) => (
      <Pill key={id} {...props.look}>
        {asText(title)}
      </Pill>
    ))}
    {props.children}
  </Row>
);
