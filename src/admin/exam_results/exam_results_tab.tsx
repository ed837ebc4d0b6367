/*
 * Lets an administrator choose an exam, then shows its figures and a searchable list of those who
 * took it. Two loads follow one another: the list of exams sets the first `examId`, and that id
 * drives the load of the results. The search works on the rows already fetched and sends nothing.
 * The buttons and the rows lead on to pages about the chosen exam, which all get its id from here.
 */
import { ClipboardCheck, Link, MessageSquareText, RefreshCw, Users } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { ExamResultsDeskApi } from '../../api/desks/exam_results_calls';
import { ExamsDeskApi } from '../../api/desks/exams_calls';
import { SearchBox } from '../../kit/fields/search_box';
import { Select } from '../../kit/fields/select';
import { Button, IconButton } from '../../kit/look/button';
import { Empty } from '../../kit/look/empty';
import { Box, Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { ProgressBar } from '../../kit/look/progress_bar';
import { Text } from '../../kit/look/text';
import { LightList } from '../../kit/page/light_list';
import { useLoad } from '../../kit/page/load';
import { OldContent } from '../../kit/page/old_content';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { asInt, asList, asMap, asRecords, asText, type JsonMap } from '../../util/parse';
import { searchMatch } from '../../util/search';
import {
  AttemptAnswerScreen,
  ExamFeedbackScreen,
  ExamPreviewScreen,
  ExamSessionsScreen,
} from '../pages';
import { copyExamLink } from '../shared/exam_link';
import { PartFailure } from '../shared/part_failure';
import { ResultFigures } from './result_figures';
import { ResultRow } from './result_row';

/** Who took an exam and how well, one exam at a time. */
export function ExamResultsTab() {
  const page = usePage();
  // Null until the exams have come, and still null after that if there are none.
  const [examId, setExamId] = useState<number | null>(null);
  const [query, setQuery] = useState('');
  /** Counts how often an exam was chosen: as a key it empties the search field each time. */
  const [picks, setPicks] = useState(0);
  // Runs without dependencies, so a choice of exam doesn't fetch the list again. The choice is set
  // before the rows are returned, and an empty list leaves it null.
  const exams = useLoad(async () => {
    const rows = asRecords(await ExamsDeskApi.adminExams());
    // The first exam is chosen only at the start: a newer one must not take the place of somebody's choice.
    setExamId((now) => now ?? rows[0]?.id ?? null);
    return rows;
  }, []);
  // Without an exam no request is sent and the value becomes null. That differs from undefined,
  // which the list below takes to mean that nothing has come yet: null is drawn as an empty list,
  // undefined not at all.
  const results = useLoad(
    async () => (examId === null ? null : await ExamResultsDeskApi.adminExamAttempts(examId)),
    [examId],
  );

  // The old search must not narrow the new exam's rows. Emptying `query` isn't enough, as the
  // search field is never handed its text; the raised `picks` gives it a new key, so React builds
  // it afresh. The id itself is set through `results.choosing`, not by `setExamId` directly.
  const choose = (id: number | null) => {
    setQuery('');
    setPicks((count) => count + 1);
    results.choosing(examId, setExamId)(id);
  };
  // With no exam chosen there are no results to renew, so the list of exams is read again, which
  // may then choose its first one. Otherwise just the results are renewed, and an exam added
  // meanwhile doesn't appear in the choice.
  const refresh = () => (examId === null ? exams.reload() : results.pull());
  const hasNone = examId === null;
  // The pages want a number, so 0 stands in for null. The four buttons are disabled by `hasNone`
  // in that case and don't pass it on.
  const id = examId ?? 0;

  return (
    <Page
      embedded
      fill
      head={
        // The bar's room is kept while nothing loads, so that nothing below it moves.
        <Box height={2}>
          {(exams.busy || results.busy) && <ProgressBar height={2} label="ফল আনা হচ্ছে" />}
        </Box>
      }
    >
      <ResponsiveCenter maxWidth={900} padding={16}>
        <Column gap={12}>
          <Row gap={4}>
            <Box grow>
              <Select
                label="পরীক্ষা বাছাই"
                choices={(exams.value ?? []).map((exam) => ({
                  value: exam.id as number | null,
                  label: <ExamName exam={exam} />,
                }))}
                value={examId}
                onChange={choose}
              />
            </Box>
            <IconButton icon={<RefreshCw size={20} />} label="রিফ্রেশ" onPress={refresh} />
          </Row>
          <Row gap={8}>
            <Way
              icon={<ClipboardCheck size={18} />}
              disabled={hasNone}
              onPress={() => void page.push(<ExamPreviewScreen id={id} />)}
            >
              যাচাই
            </Way>
            <Way
              icon={<Users size={18} />}
              disabled={hasNone}
              onPress={() => void page.push(<ExamSessionsScreen id={id} />)}
            >
              হাজিরা
            </Way>
            <Way
              icon={<MessageSquareText size={18} />}
              disabled={hasNone}
              onPress={() => void page.push(<ExamFeedbackScreen id={id} title="মতামত ও অনুমতি" />)}
            >
              মতামত
            </Way>
            <Way
              icon={<Link size={18} />}
              disabled={hasNone}
              onPress={() => copyExamLink(page, id, { tellLink: true })}
            >
              লিংক
            </Way>
          </Row>
          <OldContent of={exams} />
          <OldContent of={results} />
          <PartFailure of={exams} />
          <PartFailure of={results} />
          {results.value && <ResultFigures reply={results.value} />}
          <SearchBox key={picks} hint="নাম, মোবাইল বা আইডি দিয়ে খুঁজুন" onChange={setQuery} />
          {results.value !== undefined && exams.value && (
            <Results
              rows={asList(results.value?.items).map(asMap)}
              query={query}
              turn={`${examId} ${query}`}
              onOpen={(row, attempt) =>
                void page.push(
                  <AttemptAnswerScreen event={id} attempt={attempt} name={asText(row.name)} />,
                )
              }
            />
          )}
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/**
 * The number comes first, so that exams of the same title can be told apart, as in `#12 •
 * Algebra`.
 */
const ExamName = ({ exam }: { exam: JsonMap }) => (
  <Text inline lines={1}>{`#${asText(exam.id)} • ${asText(exam.title)}`}</Text>
);

/** A button to one of the chosen exam's pages. All are equally wide. */
const Way = (props: {
  icon: ReactNode;
  disabled: boolean;
  onPress: () => unknown;
  children: string;
}) => (
  <Box grow>
    <Button kind="outlined" small {...props} />
  </Box>
);

/**
 * Narrows the rows by the search and draws them, or says why there are none. The caller makes
 * `turn` from the exam's id and the query, so it changes with the search as well.
 */
function Results(props: {
  rows: readonly JsonMap[];
  query: string;
  /** Changes with each chosen exam, for which the list begins anew. */
  turn: string;
  /**
   * Called just for rows with an attempt id, which is handed over already read as a number.
   */
  onOpen: (row: JsonMap, attempt: number) => void;
}) {
  const { rows, query } = props;
  // A query of nothing but spaces counts as no search: all rows stay and the line with the counts
  // is left out.
  const isSearched = query.trim() !== '';
  // `position` is among the searched values, so a row can also be found by its place in the list.
  const found = isSearched
    ? rows.filter(({ name, mobile, user_id, position }) =>
        searchMatch(query, [name, mobile, user_id, position]),
      )
    : rows;
  // An empty list has two messages: with no rows at all nobody has taken the exam, otherwise the
  // search has met nobody. With 40 rows and 3 matches, the line above the list names both numbers.
  return (
    <Column gap={8}>
      {isSearched && <Text note>{`${rows.length} জনের মধ্যে ${found.length} জন মিলেছে`}</Text>}
      {found.length > 0 ? (
        <LightList turn={props.turn}>
          {found.map((row) => {
            // A row may have no attempt to open. It then gets no press handler, while an attempt
            // id of 0 would still count as one.
            const attempt = asInt(row.attempt_id);
            return (
              <ResultRow
                key={asText(row.position)}
                row={row}
                onPress={attempt === null ? undefined : () => props.onOpen(row, attempt)}
              />
            );
          })}
        </LightList>
      ) : (
        <Empty>
          {rows.length === 0 ? 'এখনো কেউ এই পরীক্ষা দেয়নি' : 'এই নাম/মোবাইল/আইডিতে কাউকে পাওয়া যায়নি'}
        </Empty>
      )}
    </Column>
  );
}
