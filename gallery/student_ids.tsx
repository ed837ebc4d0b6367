/*
 * Lists people with their id tags in pressable rows, and one tag alone below. Pressing a row names
 * the person in a message, and the score is wrapped in a CardTitle labelled with the same name.
 */
import { showSnack } from '../src/kit/layers/messenger';
import { Column, Row } from '../src/kit/look/layout';
import { CardTitle, PressableCard } from '../src/kit/look/pressable_card';
import { Text } from '../src/kit/look/text';
import { NameWithId, StudentIdTag } from '../src/widgets/people/student_id';
import { Section } from './section';

/**
 * The ids come as a number, as a string and as null, and one name is too long for a narrow row.
 * Names double as React keys, so they must differ.
 */
const PEOPLE = [
  { name: 'তানিয়া রহমান', id: 12 },
  { name: 'মোহাম্মদ আব্দুল্লাহ আল মামুন চৌধুরী (রাজশাহী বিশ্ববিদ্যালয়)', id: '104217' },
  { name: 'অতিথি', id: null },
];

export function StudentIds() {
  return (
    <Section title="NameWithId, StudentIdTag">
      {PEOPLE.map(({ name, id }) => (
        <PressableCard
          key={name}
          onPress={() => showSnack(`সারি: ${name}`)}
          padding={12}
          border="hairline"
          radius={10}
        >
          <Row gap={8}>
            <Column grow>
              <NameWithId name={name} id={id} compact />
            </Column>
            <Text mono>
              <CardTitle label={name}>87</CardTitle>
            </Text>
          </Row>
        </PressableCard>
      ))}
      <Row>
        <StudentIdTag id={12} />
      </Row>
    </Section>
  );
}
