/*
 * Draws topics as table rows, each with its question count and a button that opens a practice of
 * that topic on the root navigator.
 */
import './topic_table.css';
import { Button } from '../kit/look/button';
import { rootNavigator } from '../kit/page/navigator';
import { PracticeScreen } from '../pages';
import { asId, asInt, asText, type JsonMap } from '../util/parse';

/** The topics of a subject, each with the way into its practice. */
export const TopicTable = ({ topics }: { topics: readonly JsonMap[] }) => (
  <table className="topic-table">
    <thead>
      <tr>
        <th>টপিক</th>
        <th>প্রশ্ন</th>
        <td />
      </tr>
    </thead>
    <tbody>
      {topics.map((topic, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a topic stays in its place
        <Topic key={at} topic={topic} />
      ))}
    </tbody>
  </table>
);

function Topic({ topic }: { topic: JsonMap }) {
  // A topic without a usable id keeps its row but has its button disabled. Otherwise
  // `PracticeScreen` would get a null topic, pass over it and look for a track instead.
  const id = asId(topic.id);
  const name = asText(topic.name);
  // A missing count is shown as 0 and disables the button too, as there would be nothing to
  // practise.
  const count = asInt(topic.question_count) ?? 0;
  return (
    <tr>
      <th scope="row">{name}</th>
      <td>{count}</td>
      <td>
        <Button
          kind="outlined"
          small
          fit
          disabled={id === null || count < 1}
          onPress={() => void rootNavigator.push(<PracticeScreen title={name} topic={id} />)}
        >
          অনুশীলন
        </Button>
      </td>
    </tr>
  );
}
