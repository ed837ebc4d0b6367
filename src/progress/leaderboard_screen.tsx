/*
 * Loads the ranking of one exam and lets the reader search in it. The query is kept here and goes
 * to both the count in the head and the list in the body, together with the same rows. The head,
 * search box included, is drawn only when there are rows. The two functions attached to the
 * component turn its props into saved arguments and back.
 */
import './leaderboard.css';
import { Hourglass, Users } from 'lucide-react';
import { useState } from 'react';
import { ExamApi } from '../api/exam_calls';
import { SearchBox } from '../kit/fields/search_box';
import { Empty } from '../kit/look/empty';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import type { SavedArgs } from '../resume/resumable';
import { asMap } from '../util/parse';
import { MyIdCard } from '../widgets/people/my_id_card';
import { FoundRanks, rankCount } from '../widgets/ranks/rank_list';

/**
 * A prop added here has to be saved in resumeAs and read back in resumeFrom as well.
 */
interface Props {
  examEventId: number;
  title: string;
}

/** Who stands where in one exam. */
export function LeaderboardScreen({ examEventId, title }: Props) {
  const [query, setQuery] = useState('');
  // The exam id is the only dependency listed. The query is not one, as searching works on the
  // rows that are already here.
  const ranking = useLoad(
    async () => (await ExamApi.leaderboard(examEventId)).map(asMap),
    [examEventId],
  );
  // Empty while nothing has been loaded as well as when nobody took the exam. The message for the
  // second case therefore sits inside Loaded, which is given the state of the load.
  const rows = ranking.value ?? [];
  return (
    <Page
      title="লিডারবোর্ড"
      fill
      head={
        rows.length > 0 && (
          <ResponsiveCenter maxWidth={640} padding={[12, 16, 10, 16]}>
            <Column gap={10}>
              <Column gap={2}>
                <Text lines={2} heading={2}>
                  {title}
                </Text>
                <Text note>{rankCount(rows, query)}</Text>
              </Column>
              <div className="leaderboard-id">
                <MyIdCard hint="নিচের ঘরে এই আইডি লিখলেই নিজের সারিটা আসবে।" />
              </div>
              <SearchBox hint="নাম, আইডি বা র‍্যাঙ্ক দিয়ে খুঁজুন" onChange={setQuery} />
            </Column>
          </ResponsiveCenter>
        )
      }
    >
      <Column grow data-key={ranking.state.is === 'failed' ? 'leaderboard-wait' : undefined}>
        <Loaded of={ranking} retry={false} icon={<Hourglass size={40} />}>
          {() =>
            rows.length === 0 ? (
              <Column grow justify="center">
                <Empty icon={<Users size={36} />}>এখনো কেউ পরীক্ষা দেয়নি</Empty>
              </Column>
            ) : (
              <ResponsiveCenter maxWidth={640} padding={[4, 16, 16, 16]}>
                <FoundRanks rows={rows} query={query} />
              </ResponsiveCenter>
            )
          }
        </Loaded>
      </Column>
    </Page>
  );
}

// The exam id is saved under the shorter key `id`. resumeFrom reads the same two keys, so renaming
// one means changing both functions.
LeaderboardScreen.resumeAs = ({ examEventId, title }: Props) => ({ id: examEventId, title });
LeaderboardScreen.resumeFrom = (saved: SavedArgs): Props => ({
  examEventId: saved.int('id'),
  title: saved.text('title', ''),
});
