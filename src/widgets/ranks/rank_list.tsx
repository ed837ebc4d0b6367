import { Empty } from '../../kit/look/empty';
import './rank_list.css';
import { Api } from '../../api/api';
import { useValue } from '../../kit/look/use_value';
import { LongList } from '../../kit/page/long_list';
import { bn } from '../../util/digits';
import { asText, type JsonMap } from '../../util/parse';
import { isRankFound, RankRow } from './rank_row';

/** How many there are, and how many of them a search finds. */
export const rankCount = (rows: JsonMap[], query: string): string =>
  query.trim()
    ? `${bn(rows.length)} জনের মধ্যে ${bn(found(rows, query).length)} জন মিলেছে`
    : `মোট ${bn(rows.length)} জন পরীক্ষা দিয়েছে`;

const found = (rows: JsonMap[], query: string) => rows.filter((row) => isRankFound(query, row));

/** The places that a search finds. Each search begins at the top again, with as few as any list. */
export function FoundRanks({ rows, query }: { rows: JsonMap[]; query: string }) {
  const shown = found(rows, query);
  if (shown.length > 0) return <RankList key={query} rows={shown} />;
  return <Empty>এই নাম বা আইডিতে কাউকে পাওয়া যায়নি</Empty>;
}

/** Places of a merit list or leaderboard. The student's own stays in sight, however far one scrolls. */
function RankList({ rows }: { rows: JsonMap[] }) {
  const me = asText(useValue(Api.user).id);
  const own = rows.findIndex(({ student_id }) => me && asText(student_id) === me);
  return (
    <LongList always={own}>
      {rows.map((row, at) =>
        at === own ? (
          <div key="own" className="own-rank" aria-current="true">
            <RankRow row={row} own />
          </div>
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: a row is known by its place
          <RankRow key={at} row={row} />
        ),
      )}
    </LongList>
  );
}
