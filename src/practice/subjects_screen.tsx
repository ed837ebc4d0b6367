import { Shapes } from 'lucide-react';
import { StudentApi } from '../api/student_calls';
import { Fold } from '../kit/look/fold';
import { IconSquare } from '../kit/look/icon_square';
import { Card, Column, Divider, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { asList, asMap, asText, type JsonMap } from '../util/parse';
import { TopicTable } from './topic_table';

/** The subjects of the question bank; a practice starts from any of their topics. */
export function SubjectsScreen({ embedded = false }: { embedded?: boolean }) {
  const subjects = useLoad(async () => (await StudentApi.subjects()).map(asMap), []);
  return (
    <Page title="বিষয়ভিত্তিক অনুশীলন" embedded={embedded} fill>
      <Loaded of={subjects} retry={embedded}>
        {(list) => (
          <ResponsiveCenter maxWidth={900} padding={16}>
            <Column gap={14}>
              <Column gap={2}>
                <Text size={20} weight={700} heading={2}>
                  বিষয়ভিত্তিক অনুশীলন
                </Text>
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
  const topics = asList(subject.topics).map(asMap);
  return (
    <Card padding={[8, 14]}>
      <Fold
        icon={<IconSquare icon={Shapes} color="primary" />}
        title={
          <Column gap={1}>
            <Text size={16} weight={700}>
              {asText(subject.name)}
            </Text>
            <Text note weight={400}>
              {`${asText(subject.question_count)} প্রশ্ন • ${topics.length} টপিক`}
            </Text>
          </Column>
        }
      >
        <Divider margin={[0, 0, 8, 0]} />
        <TopicTable topics={topics} />
      </Fold>
    </Card>
  );
}
