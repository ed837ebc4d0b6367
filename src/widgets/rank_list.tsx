import './rank_list.css';
import { Api } from '../api/api';
import { useValue } from '../kit/look/use_value';
import { asText, type JsonMap } from '../util/parse';
import { LongList } from './long_list';
import { RankRow } from './rank_row';

/** Places of a merit list or leaderboard. The student's own stays in sight, however far one scrolls. */
export function RankList({ rows }: { rows: JsonMap[] }) {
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
