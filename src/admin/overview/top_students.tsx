/*
 * Loads the students with the most exams and lists them as a ranking, each row opening that
 * student's profile. OverviewTab starts loadTopStudents and hands the whole load to TopStudents,
 * which reads nothing but its value: while that is missing, the list counts as empty and the card
 * isn't drawn. The place in the ranking is the place in the reply, as nothing is sorted here.
 */
import './top_students.css';
import { ChevronRight, Trophy } from 'lucide-react';
import { StudentsDeskApi } from '../../api/desks/students_calls';
import { Icon } from '../../kit/look/icon';
import { Card } from '../../kit/look/layout';
import { CardTitle, PressableCard } from '../../kit/look/pressable_card';
import { Text } from '../../kit/look/text';
import type { Load } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { sentMoney } from '../../util/money';
import { asId, asList, asMap, asNum, asText, type JsonMap } from '../../util/parse';
import { NameWithId } from '../../widgets/people/student_id';
import { openStudentProfile } from '../shared/accounts/student_profile_button';
import { CardHead } from '../shared/card_head';

/**
 * Fewer than the ten that are asked for; a shorter reply is shown as it is.
 */
const SHOWN = 6;

export async function loadTopStudents(): Promise<JsonMap[]> {
  const { data } = await StudentsDeskApi.adminStudents('exams', { perPage: 10 });
  return asList(data).slice(0, SHOWN).map(asMap);
}

/** Who has taken the most exams. The overview does without them where they can't be read. */
export function TopStudents({ of: { value: students = [] } }: { of: Load<JsonMap[]> }) {
  // Called before the early return, since hooks must run in the same order on each render.
  const page = usePage();
  if (students.length === 0) return null;
  return (
    <Card padding={[12, 14, 6, 14]} gap={4}>
      <CardHead small icon={Trophy} color="gold" title="সবচেয়ে বেশি পরীক্ষা দিয়েছেন">
        <Text note whole>
          ট্যাপে প্রোফাইল
        </Text>
      </CardHead>
      <div className="top-students">
        {students.map((student, at) => {
          // A student without a readable id still keeps a place in the list, but the card gets no
          // press handler.
          const id = asId(student.id);
          return (
            <PressableCard
              // biome-ignore lint/suspicious/noArrayIndexKey: a place in the ranking
              key={at}
              onPress={id === null ? undefined : () => openStudentProfile(page, id)}
            >
              <TopStudent student={student} place={at + 1} />
            </PressableCard>
          );
        })}
      </div>
    </Card>
  );
}

/**
 * Places 1 to 3 carry data-best. From 4 on the value is undefined, not false, so that React leaves
 * the attribute out altogether.
 */
function TopStudent({ student, place }: { student: JsonMap; place: number }) {
  // Null means that there is no average, and its span stays empty. An average of 0 is still shown,
  // as 0%, and 72.6 becomes 73%.
  const average = asNum(student.avg_percent);
  // Missing counts as 0, and fractions are cut off: 0.9 becomes 0, so no amount is shown.
  const spent = Math.trunc(asNum(student.spent) ?? 0);
  return (
    <div className="top-student">
      <span className="top-place" data-best={place <= 3 || undefined}>
        {place}
      </span>
      <NameWithId name={asText(student.name)} id={student.id} compact />
      <div>
        <span>{`${asText(student.exams) || 0} পরীক্ষা`}</span>
        <span>{average !== null && `গড় ${average.toFixed(0)}%`}</span>
        <span>{spent > 0 && sentMoney(spent)}</span>
      </div>
      <CardTitle label={`${asText(student.name)} — শিক্ষার্থীর প্রোফাইল`}>
        <Icon of={ChevronRight} size={18} color="muted" />
      </CardTitle>
    </div>
  );
}
