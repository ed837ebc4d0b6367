/*
 * Loads the ranking of one exam event and shows it as a list, or a line saying that nobody has
 * taken the exam yet. `useLoad` holds the request and `Loaded` passes the rows on once they are
 * there. Nothing is sorted here: the rows stand in the order in which they came.
 */
import { Users } from 'lucide-react';
import { ExamApi } from '../../api/exam_calls';
import { ResponsiveCenter } from '../../kit/look/layout';
import { Empty, Loaded, useLoad } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { asMap, asText } from '../../util/parse';
import { LongList } from '../../widgets/long_list';
import { RankRow } from '../../widgets/rank_row';

/** The bare ranking, until `pages.ts` has the one that can be searched: then that one is opened. */
export function LeaderboardScreen({ examEventId }: { examEventId: number; title: string }) {
  // The id is listed as a dependency, so that another event's ranking is asked for when it
  // changes.
  const ranking = useLoad(
    async () => (await ExamApi.leaderboard(examEventId)).map(asMap),
    [examEventId],
  );
  return (
    <Page title="লিডারবোর্ড">
      <Loaded of={ranking}>
        {(rows) =>
          rows.length === 0 ? (
            <Empty icon={<Users size={36} />}>এখনো কেউ পরীক্ষা দেয়নি</Empty>
          ) : (
            <ResponsiveCenter maxWidth={640} padding={16}>
              <LongList>
                {rows.map((row) => (
                  <RankRow key={`${asText(row.rank)} ${asText(row.student_id)}`} row={row} />
                ))}
              </LongList>
            </ResponsiveCenter>
          )
        }
      </Loaded>
    </Page>
  );
}
