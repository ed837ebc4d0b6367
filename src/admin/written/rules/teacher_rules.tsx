/*
 * Shows which teachers receive an exam's scripts and lets an admin tap them in or out.
 * readReceivers works out from the record where the present choice comes from, and this source
 * decides which note, alert and controls appear. A tap goes out through the shared saves, and
 * nothing is kept in state here, so the chips follow the record that the props bring.
 */
import { ArrowLeftRight, UserPlus, Users } from 'lucide-react';
import { Chip, ChipRow } from '../../../kit/fields/chips';
import { Button } from '../../../kit/look/button';
import { Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asRecords, asText, isMap, type JsonMap } from '../../../util/parse';
import { AdminTeachersScreen } from '../../pages';
import { AlertBox } from './alert_box';
import type { RuleSaves } from './rule_saves';
import { nameIn, type Receivers, readReceivers } from './rules';
import { Section } from './section';
import { TwoTeachers } from './two_teachers';

interface Props {
  record: JsonMap;
  saves: RuleSaves;
  /** Opens the list of scripts. */
  onScripts?: () => void;
}

/** Which teachers get the exam's scripts. */
export function TeacherRules({ record, saves, onScripts }: Props) {
  const page = usePage();
  const openDesk = () => void page.push(<AdminTeachersScreen />);
  // With no teachers at all, the alert with its own button replaces the chips, and the text button
  // to the same page is left out, so the way there is offered once. The alert about nobody being
  // chosen needs at least one teacher to choose from.
  const teachers = asRecords(record.checkers);
  const receivers = readReceivers(record);
  // ofExam holds the ids that count as chosen on the chips. A tap sends the opposite of what is
  // shown: with ofExam [4, 7], tapping 4 calls choose(4, false), and tapping 5 calls choose(5,
  // true).
  const { source, ofExam } = receivers;
  // Hides both the chips and the panel for two teachers. Where teachers are set question by
  // question, the note sends the admin to another card for changes.
  const isByQuestion = source === 'question';
  return (
    <Section title="খাতা কোন শিক্ষক দেখবেন">
      <Text note>{noteOn(record, receivers)}</Text>
      {source === 'none' && teachers.length > 0 && (
        <AlertBox text="এখনো কোনো শিক্ষক বাছা হয়নি — শিক্ষকেরা এই পরীক্ষার খাতা পাবেন না, শুধু অ্যাডমিন দেখতে পারবেন।" />
      )}
      {teachers.length === 0 && (
        <AlertBox text="এখনো কোনো শিক্ষক যোগ করা হয়নি।">
          <Button kind="outlined" fit small icon={<UserPlus size={18} />} onPress={openDesk}>
            শিক্ষক যোগ করুন
          </Button>
        </AlertBox>
      )}
      {teachers.length > 0 && !isByQuestion && (
        <ChipRow label="খাতা কোন শিক্ষক দেখবেন">
          {teachers.map(({ id, name }) => (
            <Chip
              key={id}
              chosen={ofExam.includes(id)}
              onPress={() => saves.choose(id, !ofExam.includes(id))}
              data-key={`rules-teacher-${id}`}
            >
              {asText(name) || `#${id}`}
            </Chip>
          ))}
        </ChipRow>
      )}
      {isMap(record.parts) && teachers.length > 0 && !isByQuestion && (
        <TwoTeachers record={record} saves={saves} />
      )}
      <Row gap={4} wrap>
        {teachers.length > 0 && (
          <Button kind="text" fit small icon={<Users size={18} />} onPress={openDesk}>
            শিক্ষক তালিকা / নতুন শিক্ষক
          </Button>
        )}
        {onScripts && source !== 'none' && (
          <Button
            kind="text"
            fit
            small
            icon={<ArrowLeftRight size={18} />}
            onPress={onScripts}
            data-key="rules-open-scripts"
          >
            কোন খাতা কার কাছে
          </Button>
        )}
      </Row>
    </Section>
  );
}

/**
 * Explains the present state in words, one text for each source. The last return serves whatever
 * the three checks let through, 'none' among them, so a new kind of source would get the text for
 * an exam without teachers unless it has its own branch.
 */
function noteOn(record: JsonMap, { source, course, ofCourse }: Receivers): string {
  if (source === 'exam') {
    return 'বাছা শিক্ষকেরা সবাই এই পরীক্ষার সব খাতা দেখতে পারেন — কারও নামে আলাদা ভাগ হয় না। কেউ একটা খাতা খুললে বাকিরা তালিকায় দেখেন "অমুক এখন দেখছেন", আর "পরের খাতা"য় সেটা অন্য কারও কাছে যায় না। দেখা শেষে খাতার পাশে লেখা থাকে কে দেখেছেন; অর্ধেক দেখা খাতায় কটা পাতা কে দেখেছেন, কটা বাকি।';
  }
  if (source === 'course') {
    // The course's teachers are named because they receive the scripts while nobody is chosen on
    // the exam itself. The text also warns that choosing someone here leaves the scripts to the
    // chosen ones alone.
    const names = ofCourse.map((id) => nameIn(record, id)).join(', ');
    return `এখানে কাউকে বাছা হয়নি — তাই খাতা যাচ্ছে কোর্স "${course}"-এর শিক্ষকদের কাছে: ${names}। এখানে কাউকে বাছলে শুধু বাছা শিক্ষকেরাই পাবেন।`;
  }
  if (source === 'question') {
    return 'এই পরীক্ষায় প্রশ্ন ধরে শিক্ষক ভাগ করা আছে (পুরনো নিয়ম) — নিচের "প্রশ্ন ধরে শিক্ষক" কার্ডে বদলান।';
  }
  return 'নিচে শিক্ষকের নামে চাপুন — একসাথে কয়েকজনকে বাছতে পারেন। বাছা সবাই সব খাতা দেখতে পারবেন (কারও নামে ভাগ হয় না)। আবার চাপলে বাদ।';
}
