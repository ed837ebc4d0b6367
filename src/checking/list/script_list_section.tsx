/*
 * Loads the scripts of an exam and shows them as figures, filter chips and rows that open a
 * script. `ScriptListSection` owns the loading, its spinner and the retry, and hands each reply to
 * `ScriptList`, which keeps the chosen filter and whether the long tail is shown. The figures come
 * from the reply's summary and from all its rows, so choosing a chip changes the rows below but
 * not the numbers above.
 */
import { useState } from 'react';
import { Chips } from '../../kit/fields/chips';
import { Button, Spinner } from '../../kit/look/button';
import { Empty } from '../../kit/look/empty';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useLoad } from '../../kit/page/load';
import { LongList } from '../../kit/page/long_list';
import { errorMessage, HttpFailure } from '../../util/failure';
import { asFlag, asInt, asList, asMap, asRecords, asText, type JsonMap } from '../../util/parse';
import { ScriptRowTile } from '../../widgets/scripts/script_row_tile';
import { ScriptFigures } from './script_figures';

interface Props {
  load: () => Promise<JsonMap>;
  onOpen: (scriptId: number) => unknown;
}

/**
 * Every script of an exam and how far each has come, at the foot of a page. A backend that has no
 * such list leaves no room for one.
 */
export function ScriptListSection({ load, onOpen }: Props) {
  const scripts = useLoad(load, [load]);
  const { state } = scripts;
  // Only a 404 makes the section vanish. Other failures fall through to the message with the retry
  // button.
  if (state.is === 'failed' && isMissing(state.failure)) return null;
  // The list depends on `scripts.value`, the spinner and the error on `state`. A value that is
  // still there during a pending or failed load therefore stays visible above them.
  return (
    <ResponsiveCenter maxWidth={760} padding={[0, 16]}>
      {scripts.value && <ScriptList reply={scripts.value} onOpen={onOpen} />}
      {state.is === 'pending' && (
        <Row justify="center" padding={24}>
          <Spinner color="primary" />
        </Row>
      )}
      {state.is === 'failed' && (
        <Row gap={8}>
          <Text color="error" grow>
            {errorMessage(state.failure)}
          </Text>
          <Button kind="text" fit onPress={scripts.reload}>
            আবার চেষ্টা
          </Button>
        </Row>
      )}
    </ResponsiveCenter>
  );
}

const isMissing = (failure: unknown) => failure instanceof HttpFailure && failure.status === 404;

/**
 * Besides filtering, this decides whether a row can be opened: a returned script's tile gets no
 * `onOpen`.
 */
const isReturned = ({ status }: JsonMap) => asText(status) === 'RETURNED';

/** All first marks are there, and a second examiner has it. */
const isAtSecond = ({ open, parts }: JsonMap): boolean =>
  asFlag(open) &&
  asList(parts)
    .map(asMap)
    .some(({ round, approved }) => asInt(round) === 2 && !asFlag(approved));

const FILTERS = [
  { value: 'all', label: 'সব', isWanted: () => true },
  { value: 'open', label: 'বাকি', isWanted: (row: JsonMap) => asFlag(row.open) },
  {
    value: 'done',
    label: 'দেখা শেষ',
    // A returned script that is not open would pass the first test too, so it is excluded here and
    // stays under its own chip.
    isWanted: (row: JsonMap) => !asFlag(row.open) && !isReturned(row),
  },
  { value: 'returned', label: 'ফেরত', isWanted: isReturned },
];

/** How many rows are shown until somebody asks for the others. */
const FIRST = 60;

function ScriptList({ reply, onOpen }: { reply: JsonMap; onOpen: Props['onOpen'] }) {
  const [filter, setFilter] = useState('all');
  const [showsAll, setShowsAll] = useState(false);
  const rows = asRecords(reply.scripts);
  // The `!` holds as long as `filter` is one of the values in `FILTERS`: it starts as `all`, and
  // the chips are given the same array to choose from.
  const wanted = rows.filter(FILTERS.find(({ value }) => value === filter)!.isWanted);
  // With 75 wanted rows this is 15, the number on the button. With 40 it is -20, which is why the
  // button tests for more than zero.
  const hidden = showsAll ? 0 : wanted.length - FIRST;
  return (
    <Column gap={14} padding={[8, 0, 24, 0]}>
      <Text heading={2}>খাতার তালিকা ও হিসাব</Text>
      <ScriptFigures of={asMap(reply.summary)} atSecond={rows.filter(isAtSecond).length} />
      <Chips
        label="খাতার তালিকা ও হিসাব"
        choices={FILTERS}
        value={filter}
        onChange={(chosen) => {
          setFilter(chosen);
          // A new filter starts again with the first 60 rows, even if the previous one was fully
          // unfolded.
          setShowsAll(false);
        }}
      />
      {wanted.length === 0 && (
        <Empty small>{rows.length > 0 ? 'এই ভাগে কোনো খাতা নেই।' : 'এখনো কোনো খাতা জমা পড়েনি।'}</Empty>
      )}
      <LongList key={filter}>
        {wanted.slice(0, showsAll ? undefined : FIRST).map((row) => (
          <ScriptRowTile
            key={row.id}
            row={row}
            isAdmin={asFlag(reply.is_admin)}
            onOpen={isReturned(row) ? undefined : () => onOpen(row.id)}
          />
        ))}
      </LongList>
      {hidden > 0 && (
        <Button kind="text" onPress={() => setShowsAll(true)}>
          {`বাকি ${hidden} টি খাতাও দেখান`}
        </Button>
      )}
    </Column>
  );
}
