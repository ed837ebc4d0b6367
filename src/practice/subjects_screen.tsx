/*
 * Lists the subjects of the question bank as cards that fold open to a table of their topics. The
 * load turns the backend's list into maps, each `Subject` does the same with its nested topics,
 * and `TopicTable` draws those and starts the practice. The screen holds no state beyond the load,
 * and nothing further is fetched when a card is opened, since the topics come along with their
 * subject.
 */
import { Shapes } from 'lucide-react';
import { PracticeApi } from '../api/practice_calls';
import { Fold } from '../kit/look/fold';
import { IconSquare } from '../kit/look/icon_square';
import { Card, Column, Divider, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Heading } from '../kit/page/bar';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { asList, asMap, asText, type JsonMap } from '../util/parse';
import { TopicTable } from './topic_table';

/** The subjects of the question bank; a practice starts from any of their topics. */
export function SubjectsScreen({ embedded = false }: { embedded?: boolean }) {
  // The rows become maps once, inside the load, so the rendering below can read fields without
  // checking each row again. The conversion of the topics is left to `Subject`.
  const subjects = useLoad(async () => (await PracticeApi.subjects()).map(asMap), [], {
    again: 'visit',
  });
  return (
    <Page title="বিষয়ভিত্তিক অনুশীলন" embedded={embedded} fill>
      <Loaded of={subjects} retry={false}>
        {(list) => (
          <ResponsiveCenter maxWidth={900} padding={16}>
            <Column gap={14}>
              <Column gap={2}>
                <Heading>বিষয়ভিত্তিক অনুশীলন</Heading>
                <Text color="muted">বিষয় বেছে টপিক ধরে ধরে অনুশীলন করুন</Text>
              </Column>
              <Cards gap={10}>
                {list.map((subject, at) => (
                  // biome-ignore lint/suspicious/noArrayIndexKey: a subject stays in its place
                  <Subject key={at} subject={subject} />
                ))}
              </Cards>
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

function Subject({ subject }: { subject: JsonMap }) {
  // The two figures under the name have different origins: the number of topics is the length of
  // this list, whereas the number of questions is the backend's own `question_count` and is not
  // summed up from the topics.
  const topics = asList(subject.topics).map(asMap);
  return (
    <Card padding={[8, 14]}>
      <Fold
        title={
          <Row gap={12}>
            <IconSquare icon={Shapes} color="primary" />
            <Column gap={1} grow>
              <Text size={16} weight={700}>
                {asText(subject.name)}
              </Text>
              <Text note weight={400}>
                {`${asText(subject.question_count)} প্রশ্ন • ${topics.length} টপিক`}
              </Text>
            </Column>
          </Row>
        }
      >
        <Divider margin={[0, 0, 8, 0]} />
        <TopicTable topics={topics} />
      </Fold>
    </Card>
  );
}
