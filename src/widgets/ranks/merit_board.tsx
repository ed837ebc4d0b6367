/*
 * Picks one ranking out of nested merit lists and shows it under a search box. The chosen part
 * gives the board, the board gives those of its two lists that have rows, and of these the wanted
 * one is drawn, or else the first. The search text is held in `MeritBoard` and goes down to
 * `Ranking`, where the count and the rows both use it.
 */
import { Trophy } from 'lucide-react';
import { useState } from 'react';
import { SearchBox } from '../../kit/fields/search_box';
import { Segmented } from '../../kit/fields/segmented';
import { Empty } from '../../kit/look/empty';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asList, asMap, asText, type JsonMap } from '../../util/parse';
import { FoundRanks, rankCount } from './rank_list';

const LISTS = [
  { value: 'live', label: 'লাইভ পরীক্ষা' },
  { value: 'total', label: 'সব মিলিয়ে' },
] as const;

/**
 * A part without an entry here is labelled with its raw value.
 */
const PARTS = new Map([['WRITTEN', 'লিখিত']]);

/**
 * The merit lists of a course or of a part of the catalogue: of the latest live exam and of all exams
 * together. Where multiple choice and written exams rank apart, there are both lists of each.
 */
export function MeritBoard({ data }: { data: JsonMap }) {
  const [part, setPart] = useState(0);
  // What was asked for, which may differ from what is shown: it stays 'live' while a part with
  // only total rows is open, and counts again on a part that has both.
  const [wanted, setWanted] = useState<'live' | 'total'>('live');
  const [query, setQuery] = useState('');
  const parts = asList(data.parts).map(asMap);
  // Without parts, `data` is itself the board. A single part is used without offering a choice.
  const board = parts[part] ?? data;
  const rowsOf = (list: 'live' | 'total') => asList(asMap(board[list]).rows).map(asMap);
  const lists = LISTS.filter(({ value }) => rowsOf(value).length > 0);
  // Undefined only when neither list has rows, which leads to the empty message. The switch
  // between lists needs two of them, so its `shown!` holds.
  const shown = lists.find(({ value }) => value === wanted) ?? lists[0];
  return (
    <Column gap={12}>
      {parts.length > 1 && (
        <Segmented
          label="কোন অংশ"
          segments={parts.map(({ part }, value) => ({
            value,
            label: PARTS.get(asText(part)) ?? asText(part),
          }))}
          value={part}
          onChange={setPart}
        />
      )}
      {lists.length > 1 && (
        <Segmented label="কোন তালিকা" segments={lists} value={shown!.value} onChange={setWanted} />
      )}
      {shown ? (
        <>
          <SearchBox hint="নাম, আইডি বা র‍্যাঙ্ক দিয়ে খুঁজুন" onChange={setQuery} />
          <Ranking
            key={`${part} ${shown.value}`}
            title={asText(asMap(board[shown.value]).title)}
            rows={rowsOf(shown.value)}
            query={query}
          />
        </>
      ) : (
        <Empty icon={<Trophy size={36} />}>মেধা তালিকা এখনো প্রকাশিত হয়নি</Empty>
      )}
    </Column>
  );
}

const Ranking = ({ title, rows, query }: { title: string; rows: JsonMap[]; query: string }) => (
  <>
    <Column gap={2}>
      {title && (
        <Text heading={3} level={2}>
          {title}
        </Text>
      )}
      <Text note>{rankCount(rows, query)}</Text>
    </Column>
    <FoundRanks rows={rows} query={query} />
  </>
);
