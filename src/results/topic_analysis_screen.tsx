/*
 * Shows a table of topics with their counts and marks, and under each topic a bar for its
 * accuracy. The topics are handed in by the caller, so nothing is loaded here. An empty list
 * leaves the headings standing with a notice below.
 */
import { Empty } from '../kit/look/empty';
import './topic_analysis_screen.css';
import { ChartNoAxesColumn } from 'lucide-react';
import { Icon } from '../kit/look/icon';
import { Card, ResponsiveCenter, Row } from '../kit/look/layout';
import { ProgressBar } from '../kit/look/progress_bar';
import { Text } from '../kit/look/text';
import { Page } from '../kit/page/page';
import { asNum, asText, type JsonMap } from '../util/parse';
import { levelOf } from '../util/percent';

/**
 * Used for the page and again for the card's heading.
 */
const TITLE = 'টপিকভিত্তিক বিশ্লেষণ';

/** Where in the syllabus the student was strong and where weak. */
export function TopicAnalysisScreen({ topics }: { topics: JsonMap[] }) {
  return (
    <Page title={TITLE}>
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Card padding={[16, 12]} gap={2}>
          <Row gap={8}>
            <Icon of={ChartNoAxesColumn} size={20} color="primary" />
            <Text heading={2} grow>
              {TITLE}
            </Text>
          </Row>
          <Text note>কোন টপিকে দুর্বলতা আছে দেখে নিন</Text>
          <table className="topics">
            <thead>
              <tr>
                {['টপিক', 'মোট', 'সঠিক', 'ভুল', 'খালি', 'নম্বর'].map((name) => (
                  <th key={name} scope="col">
                    {name}
                  </th>
                ))}
              </tr>
            </thead>
            {topics.map((topic, at) => (
              <TopicRow key={String(at)} topic={topic} />
            ))}
          </table>
          {topics.length === 0 && <Empty small>বিশ্লেষণের তথ্য নেই</Empty>}
        </Card>
      </ResponsiveCenter>
    </Page>
  );
}

/**
 * Each topic is a table body of its own, which HTML allows more than once, so its two rows stay
 * together as a group. The bar's cell spans 6 columns and has to follow the number of headings.
 */
function TopicRow({ topic }: { topic: JsonMap }) {
  // Accuracy is a percentage, while the bar takes a fraction: 65 is drawn as 0.65. A missing one
  // counts as 0, for the length and the colour alike.
  const accuracy = asNum(topic.accuracy) ?? 0;
  const name = asText(topic.topic);
  return (
    <tbody>
      <tr>
        <th scope="row">
          {name}
          {asText(topic.subject) && <small>{asText(topic.subject)}</small>}
        </th>
        <td>{asText(topic.total)}</td>
        <td data-of="correct">{asText(topic.correct)}</td>
        <td data-of="wrong">{asText(topic.wrong)}</td>
        <td data-of="blank">{asText(topic.blank)}</td>
        <td>{`${asText(topic.marks)}/${asText(topic.max_marks)}`}</td>
      </tr>
      <tr>
        <td colSpan={6}>
          <ProgressBar value={accuracy / 100} color={COLOURS[levelOf(accuracy)]} label={name} />
        </td>
      </tr>
    </tbody>
  );
}

/**
 * The keys have to cover whatever levelOf returns. Standing below TopicRow does no harm, as it is
 * read only on rendering, after the module has run.
 */
const COLOURS = { good: 'teal', middling: 'deep-gold', weak: 'error' } as const;
