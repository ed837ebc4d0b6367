/*
 * Draws one row of a ranking, with medal or rank, name and ID, and score out of the total, and
 * decides whether a search finds such a row. The search reads the same raw map, but not the score.
 */
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import { asFlag, asInt, asText, type JsonMap } from '../../util/parse';
import { searchMatch } from '../../util/search';
import { NameWithId } from '../people/student_id';

const MEDALS = ['🥇', '🥈', '🥉'];

/** One place of a merit list or leaderboard. */
export function RankRow({ row, own }: { row: JsonMap; own?: boolean }) {
  const rank = asInt(row.rank) ?? 0;
  // Ranks count from 1 and the array from 0: rank 1 takes the first medal, while rank 4 reads
  // index 3, finds nothing and is shown as a number. A missing rank has become 0, reads index -1
  // and is shown as a zero.
  const medal = MEDALS[rank - 1];
  return (
    <Card
      padding={[8, 14]}
      minHeight={56}
      justify="center"
      background={own ? 'teal-wash' : 'surface'}
      border={own ? 'teal' : 'hairline'}
    >
      <Row gap={10}>
        <Text size={medal ? 22 : 15} weight={700} align="center" height={1.3}>
          <Column width={36}>{medal ?? bn(rank)}</Column>
        </Text>
        <Column grow gap={2}>
          <NameWithId name={asText(row.name)} id={row.student_id} compact />
          {asFlag(row.is_admin) && (
            <Text note data-key="leaderboard-admin-row">
              অ্যাডমিন — শিক্ষার্থীরা এই সারি দেখে না
            </Text>
          )}
        </Column>
        <Text weight={700}>{`${asText(row.score)}/${asText(row.total_marks)}`}</Text>
      </Row>
    </Card>
  );
}

/** Whether a search for a name, an ID or a rank finds the row. */
export const isRankFound = (query: string, { name, student_id, rank }: JsonMap): boolean =>
  searchMatch(query, [name, student_id, rank]);
