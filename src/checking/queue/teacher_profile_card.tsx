/*
 * Draws the teacher's profile from a load that its parent owns, so that a pull on the page can
 * renew it. The state of that load decides first: an empty box while pending, nothing after a
 * failure, the card once there is a value. The value is loose JSON, and each section reads its own
 * piece of it with a fallback for what is missing.
 */
import { UserRoundCog } from 'lucide-react';
import type { Color } from '../../kit/look/box';
import { Button } from '../../kit/look/button';
import { Figure, Figures } from '../../kit/look/figure';
import { Box, Card, Column, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import type { Loading } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { ProfileScreen } from '../../pages';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../util/parse';
import { clipText } from '../../util/text';
import { count } from './queue';

/**
 * The key names the field in stats and also serves as the React key, so it must be unique. The
 * order here is the order on the card.
 */
const FIGURES: [label: string, key: string, color: Color][] = [
  ['হাতে নিয়েছি', 'assigned', 'primary'],
  ['বাকি', 'pending', 'orange'],
  ['মোট দেখা', 'checked_total', 'green'],
  ['এ সপ্তাহে', 'checked_week', 'primary'],
];

/** Who the teacher is, and how much they have done. Where that can't be read, nothing stands here. */
export function TeacherProfileCard({ of: profile }: { of: Loading<JsonMap> }) {
  // Stands above the early returns because hooks must run in the same order in each render.
  const page = usePage();
  // What lies below stays where it is when the card arrives.
  if (profile.state.is === 'pending') return <Box minHeight={288} />;
  if (profile.state.is === 'failed') return null;
  // The two returns above leave only the state that carries a value.
  const { teacher, stats, courses } = profile.state.value;
  return (
    <Card gap={12}>
      <Person teacher={asMap(teacher)} />
      <Figures plain>
        {FIGURES.map(([label, key, color]) => (
          <Figure key={key} label={label} value={count(asMap(stats)[key])} color={color} />
        ))}
      </Figures>
      <Courses of={asList(courses).map(asMap)} />
      <Button
        kind="text"
        icon={<UserRoundCog size={18} />}
        onPress={() => void page.push(<ProfileScreen />)}
      >
        প্রোফাইল সম্পাদনা (নাম, ছবি, পাসওয়ার্ড)
      </Button>
    </Card>
  );
}

function Person({ teacher }: { teacher: JsonMap }) {
  // Trimming makes a name of mere spaces empty, so that the circle shows "?" and the heading the
  // general word for a teacher.
  const name = asText(teacher.name).trim();
  // Empty entries are dropped before joining, so the dot stands only between two contacts. With
  // neither, the text is empty and its line is left out.
  const contact = [asText(teacher.mobile), asText(teacher.email)].filter(Boolean).join(' · ');
  return (
    <Row gap={12} align="start">
      <Column
        align="center"
        justify="center"
        width={46}
        height={46}
        radius={23}
        background="primary-container"
      >
        <Text size={20} weight={700} color="on-primary-container">
          {clipText(name, 1).toUpperCase() || '?'}
        </Text>
      </Column>
      <Column grow gap={2}>
        <Row gap={8}>
          <Text size={16} weight={700} lines={1}>
            {name || 'শিক্ষক'}
          </Text>
          <Pill color="primary">{asFlag(teacher.is_admin) ? 'অ্যাডমিন · শিক্ষক' : 'শিক্ষক'}</Pill>
        </Row>
        {contact && <Text note>{contact}</Text>}
        {teacher.since_label != null && (
          <Text note>{`শিক্ষক প্যানেলে যোগ: ${asText(teacher.since_label)}`}</Text>
        )}
      </Column>
    </Row>
  );
}

function Courses({ of }: { of: JsonMap[] }) {
  // Keeps the heading from standing above an empty row.
  if (of.length === 0) return null;
  return (
    <Column gap={6}>
      <Text note>যে কোর্সের খাতা দেখেন</Text>
      <Row gap={6} wrap>
        {of.map(({ title }, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: they are only read, and may lack an id
          <Pill key={index}>{asText(title)}</Pill>
        ))}
      </Row>
    </Column>
  );
}
