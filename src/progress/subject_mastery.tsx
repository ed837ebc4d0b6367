/*
 * Lists subjects as cards, each with its mastery and the topics under it. The order is the one
 * given; nothing is sorted here, although the note advises starting with the weakest. Subject and
 * Topic both put the raw mastery through masteryPercent first and take the colour and the bar from
 * that result.
 */
import './subject_mastery.css';
import { Shapes } from 'lucide-react';
import { Fragment } from 'react';
import { Icon } from '../kit/look/icon';
import { Card, Column, Row } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { ProgressBar } from '../kit/look/progress_bar';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { bn } from '../util/digits';
import { asList, asMap, asText, type JsonMap } from '../util/parse';
import { count, masteryLabel, masteryPercent, percentColor } from './figures';

/** What the student knows well, and what to practise first. */
export const SubjectMastery = ({ subjects }: { subjects: readonly JsonMap[] }) => (
  <Column gap={10}>
    <Row gap={8} align="start" margin={[8, 0, 0, 0]}>
      <Icon of={Shapes} size={22} color="primary" />
      <Column grow>
        <Text heading={2}>বিষয়ভিত্তিক দক্ষতা</Text>
        <Text note>কম যেগুলো, সেগুলো আগে অনুশীলন করুন</Text>
      </Column>
    </Row>
    <Cards gap={10}>
      {subjects.map((subject, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a subject is known by its place
        <Subject key={at} subject={subject} />
      ))}
    </Cards>
  </Column>
);

function Subject({ subject }: { subject: JsonMap }) {
  const name = asText(subject.subject);
  // Read once and used for the label, colour, pill and bar, so these can't disagree. It is a
  // percentage, while the bar takes a fraction: 65 is written as 65% and passed to the bar as
  // 0.65.
  const mastery = masteryPercent(subject.mastery);
  const color = percentColor(mastery);
  // Without topics the whole block is left out, so no empty box takes up a gap in the card.
  const topics = asList(subject.topics).map(asMap);
  return (
    <Card gap={10} padding={14}>
      <Row gap={10}>
        <Column grow>
          <Text heading={3}>{name}</Text>
          <Text size={13.5} weight={600} color={color}>
            {masteryLabel(mastery)}
          </Text>
        </Column>
        <Pill color={color} size={14}>{`${bn(mastery)}%`}</Pill>
      </Row>
      <ProgressBar value={mastery / 100} height={8} color={color} label={name} />
      {topics.length > 0 && (
        <div className="progress-topics">
          {topics.map((topic, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a topic is known by its place
            <Topic key={at} topic={topic} />
          ))}
        </div>
      )}
    </Card>
  );
}

/**
 * The fragment makes the name, the bar and the counts direct children of the `progress-topics`
 * element. An element wrapped around them would change what that element's styles lay out.
 */
function Topic({ topic }: { topic: JsonMap }) {
  const name = asText(topic.name);
  // A topic shows its mastery only as a bar. The counts beneath are separate fields and are not
  // worked out from it.
  const mastery = masteryPercent(topic.mastery);
  return (
    <Fragment>
      <Text inline size={13.5} lines={2}>
        {name}
      </Text>
      <ProgressBar value={mastery / 100} height={5} color={percentColor(mastery)} label={name} />
      <small>{`${count(topic.correct)} সঠিক · ${count(topic.wrong)} ভুল`}</small>
    </Fragment>
  );
}
