/*
 * Lists the students who were allowed to sit an exam again, with a mark for those who have already
 * done so. The rows come from the reply through `grantsIn`, which the screen above also uses to
 * follow them. The list itself sends nothing: a press on the bin hands the grant back through
 * `onRevoke`, and `word` supplies a line of text for each card.
 */
import { CircleCheck, Hourglass, Trash2 } from 'lucide-react';
import { IconButton } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { LongList } from '../../../kit/page/long_list';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { CardWord } from '../../shared/decisions/card_word';
import { Tag } from '../../shared/tag';

interface Props {
  /**
   * The whole reply, as `allow_retake` stands beside the rows and concerns the exam, not one
   * student.
   */
  retakes: JsonMap;
  word: (grant: JsonMap) => string;
  onRevoke: (grant: JsonMap) => Promise<unknown>;
}

/**
 * Exported so that the screen and the list read the rows in one way. If they differed, a card's
 * word could be sought for a row that the screen doesn't know.
 */
export const grantsIn = ({ data }: JsonMap): JsonMap[] => asList(data).map(asMap);

/** Who may sit the exam once more, and who has done so. */
export function RetakeList({ retakes, word, onRevoke }: Props) {
  // The number in the heading counts used permissions too.
  const grants = grantsIn(retakes);
  return (
    <Column gap={10}>
      <Row gap={8} justify="between">
        <Text heading={2}>{`আবার দেওয়ার অনুমতি (${grants.length})`}</Text>
        {asFlag(retakes.allow_retake) && <Tag color="orange">সবার জন্য খোলা</Tag>}
      </Row>
      {grants.length === 0 && (
        <Empty small>কাউকে আলাদা অনুমতি দেওয়া হয়নি। দিতে হলে হাজিরা খাতায় ↻ বোতামটি ব্যবহার করুন।</Empty>
      )}
      <LongList>
        {grants.map((grant) => (
          <Grant
            key={asText(grant.user_id)}
            grant={grant}
            word={word(grant)}
            onRevoke={() => onRevoke(grant)}
          />
        ))}
      </LongList>
    </Column>
  );
}

/**
 * `user_id` names the card, so a student is expected once in the list. The bin is there for used
 * permissions as well.
 */
function Grant(props: { grant: JsonMap; word: string; onRevoke: () => Promise<unknown> }) {
  const { grant, word, onRevoke } = props;
  const isUsed = asFlag(grant.used);
  // Shown just while the permission is unused; afterwards the line says that it no longer holds,
  // and the reason is left out.
  const reason = asText(grant.reason);
  return (
    <Card padding={[8, 4, 8, 12]} radius={12} data-key={`retake-${asText(grant.user_id)}`}>
      <Row gap={10}>
        <Icon of={isUsed ? CircleCheck : Hourglass} size={20} color={isUsed ? 'teal' : 'gold'} />
        <Column grow gap={2}>
          <Text weight={600}>
            {[asText(grant.name), asText(grant.mobile)].filter(Boolean).join(' • ')}
          </Text>
          <Text note>
            {isUsed
              ? 'ব্যবহার হয়ে গেছে — আর খাটবে না'
              : ['এখনো ব্যবহার হয়নি', reason].filter(Boolean).join(' • ')}
          </Text>
          <CardWord>{word}</CardWord>
        </Column>
        <IconButton
          icon={<Trash2 size={20} />}
          label="অনুমতি তুলে নিন"
          color="error"
          onPress={onRevoke}
        />
      </Row>
    </Card>
  );
}
