/*
 * Lists the exams a student has handed in, with a search over them. The screen loads all attempts
 * at once, and `Attempts` filters them on the device, so typing causes no request. Each hit
 * becomes an `Attempt`, which makes written papers pressable and leaves the others to
 * `AttemptCard` alone. A student without attempts gets `FirstStep` instead, and so never sees the
 * search box.
 */
import { History } from 'lucide-react';
import { useState } from 'react';
import { ExamApi } from '../api/exam_calls';
import { SearchBox } from '../kit/fields/search_box';
import { Pressable } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Heading } from '../kit/page/bar';
import { Loaded, useLoad } from '../kit/page/load';
import { LongList } from '../kit/page/long_list';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { shortDay } from '../util/dates';
import { asId, asMap, type JsonMap } from '../util/parse';
import { searchMatch } from '../util/search';
import { isWritten, kindOf } from '../widgets/exams/attempt';
import { AttemptCard } from '../widgets/exams/attempt_card';
import { openResult } from '../widgets/exams/open_exam';
import { FirstStep } from './first_step';

/** Everything that a student ever handed in. */
export function HistoryScreen({ embedded }: { embedded?: boolean }) {
  // Written papers are asked for explicitly, because `Attempt` treats them in its own way.
  const attempts = useLoad(async () => (await ExamApi.attempts({ written: true })).map(asMap), []);
  // Pulling is offered only once there is a value to renew; before that `onPull` stays undefined.
  return (
    <Page
      title="আমার ফলাফল"
      embedded={embedded}
      onPull={attempts.value ? attempts.pull : undefined}
      fill
    >
      <Loaded of={attempts} retry={false}>
        {(all) =>
          all.length === 0 ? (
            <FirstStep icon={History} title="এখনো কোনো পরীক্ষা দাওনি" />
          ) : (
            <ResponsiveCenter maxWidth={760} padding={16}>
              <Attempts all={all} />
            </ResponsiveCenter>
          )
        }
      </Loaded>
    </Page>
  );
}

function Attempts({ all }: { all: JsonMap[] }) {
  const [query, setQuery] = useState('');
  // An empty query skips the matching and keeps the full list. The list below is keyed by the
  // query, since its rows are keyed by place only: a new query starts a fresh list instead of
  // reusing rows for other attempts.
  const shown = query ? all.filter((attempt) => isFound(query, attempt)) : all;
  return (
    <Column gap={10}>
      <Heading>আমার ফলাফল</Heading>
      <SearchBox hint="পরীক্ষার নাম দিয়ে খুঁজুন" onChange={setQuery} />
      <Text note>
        {query ? `${shown.length}/${all.length} টি মিলেছে` : `${all.length} টি ফলাফল`}
      </Text>
      {shown.length === 0 ? (
        <Empty>এই নামে কোনো ফলাফল পাওয়া যায়নি</Empty>
      ) : (
        <LongList key={query}>
          {shown.map((attempt, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: an attempt is known by its place
            <Attempt key={at} attempt={attempt} />
          ))}
        </LongList>
      )}
    </Column>
  );
}

/**
 * Searches more than the title: the kind of exam, the day as `shortDay` writes it and the score
 * count as well.
 */
const isFound = (query: string, attempt: JsonMap): boolean =>
  searchMatch(query, [
    attempt.title,
    kindOf(attempt),
    shortDay(attempt.submitted_at),
    attempt.score,
  ]);

/** A written paper opens, with what the teacher wrote on it. */
function Attempt({ attempt }: { attempt: JsonMap }) {
  const page = usePage();
  const id = asId(attempt.exam_event_id);
  // Without a usable id there is no result to open, so even a written paper then stays a plain
  // card.
  if (!isWritten(attempt) || id === null) return <AttemptCard attempt={attempt} />;
  // Built from the attempt, as no exam record is loaded here. The hint on the card depends on the
  // score being present, so a paper marked 0 still shows it.
  const exam = { id, title: attempt.title, written_only: true };
  return (
    <Pressable onPress={() => openResult(page, exam)}>
      <AttemptCard
        attempt={attempt}
        hint={attempt.score == null ? undefined : 'চাপলে শিক্ষকের দেখা খাতা →'}
      />
    </Pressable>
  );
}
