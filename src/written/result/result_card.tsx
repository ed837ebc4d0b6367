/*
 * Loads what became of a script and shows one of two cards: a note that it is in, or the published
 * marks with the rank, the pages and the way to the leaderboard. The reply is passed down as loose
 * JSON, and each part reads its own piece of it. Rank and pages are left out where the reply has
 * none.
 */
import { BookOpenCheck, Trophy } from 'lucide-react';
import { WrittenApi } from '../../api/written_calls';
import { openMarkedPages } from '../../ink/pages/open_pages';
import { Button } from '../../kit/look/button';
import { Card, Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { LeaderboardScreen } from '../../pages';
import { bn } from '../../util/digits';
import { asFlag, asList, asMap, asNum, asText, type JsonMap } from '../../util/parse';
import { MarkedTile } from './marked_tile';

interface Props {
  id: number;
  title: string;
}

/** What became of a script that is in. Until that is known, and where it can't be had, nothing. */
export function ResultCard({ id, title }: Props) {
  const { value: result } = useLoad(() => WrittenApi.writtenResult(id), [id]);
  if (!result) return null;
  // Decided before the note is looked at, so `result.note` matters only for a script whose result
  // is not out.
  if (asFlag(result.published)) return <Published result={result} id={id} title={title} />;
  return (
    <Card gap={6}>
      <Text heading={2}>খাতা জমা হয়েছে</Text>
      <Text note height={1.55}>
        {result.note == null ? 'শিক্ষক দেখে নম্বর দিলে এখানেই দেখতে পাবেন।' : asText(result.note)}
      </Text>
    </Card>
  );
}

/**
 * Where `asText` gives an empty text for the marks, `|| 0` puts a 0 in its place, so the line
 * never has a gap around the slash. An empty list of pages drops their whole section, so
 * `MarkedPages` can count on at least one.
 */
function Published({ result, id, title }: Props & { result: JsonMap }) {
  const page = usePage();
  const marks = asMap(result.marks);
  const pages = asList(result.pages).map(asMap);
  return (
    <Card gap={12}>
      <Column gap={4}>
        <Text heading={2}>ফলাফল</Text>
        <Text size={26} weight={700} color="primary">
          {`${asText(marks.awarded_marks) || 0} / ${asText(marks.total_marks) || 0}`}
        </Text>
        <Merit merit={asMap(result.merit)} />
      </Column>
      {pages.length > 0 && <MarkedPages pages={pages} />}
      <Button
        kind="outlined"
        icon={<Trophy size={20} />}
        onPress={() => void page.push(<LeaderboardScreen examEventId={id} title={title} />)}
        data-key="written-merit"
      >
        মেধাতালিকা দেখুন
      </Button>
    </Card>
  );
}

/**
 * A rank wins over a note: the note is read only where the rank is null or absent, and an empty
 * note shows nothing.
 */
function Merit({ merit }: { merit: JsonMap }) {
  if (merit.rank == null) {
    const note = asText(merit.note);
    return note ? (
      <Text note data-key="written-merit-wait">
        {note}
      </Text>
    ) : null;
  }
  // The second half needs a count above zero: rank 3 with `ranked` 40 ends in "3 / 40 জন", with 0
  // or no count just in "3".
  const ranked = (asNum(merit.ranked) ?? 0) > 0 ? ` / ${asText(merit.ranked)} জন` : '';
  return <Text weight={700}>{`মেধাতালিকায় অবস্থান: ${asText(merit.rank)}${ranked}`}</Text>;
}

/**
 * The viewer gets the same list that the tiles are drawn from, so a tile's index is also its place
 * there. Filtering or sorting only one of the two would open the wrong page. A page without an id
 * takes its key from its index, with a word before it so that it can't equal a numeric id.
 */
function MarkedPages({ pages }: { pages: JsonMap[] }) {
  // Only chooses the sentence above the tiles. Pages without annotations are shown as well.
  const marked = pages.filter(({ annotations }) => annotations != null).length;
  return (
    <>
      <Column gap={4}>
        <Text heading={3}>শিক্ষকের দেখা খাতা</Text>
        <Text note height={1.55}>
          {marked === 0
            ? 'খাতার পাতাগুলো আবার দেখতে পারেন — পাতায় চাপলে বড় করে দেখবেন।'
            : `শিক্ষক ${bn(marked)} টি পাতায় দাগ দিয়ে ভুলগুলো দেখিয়েছেন — পাতায় চাপলে বড় করে দেখবেন।`}
        </Text>
      </Column>
      <Row wrap gap={8} align="start" data-key="written-marked-pages">
        {pages.map((page, index) => (
          <MarkedTile
            key={asText(page.id) || `place ${index}`}
            page={page}
            onPress={() => openMarkedPages(pages, index)}
          />
        ))}
      </Row>
      <Button
        kind="outlined"
        icon={<BookOpenCheck size={20} />}
        onPress={() => openMarkedPages(pages)}
      >
        দেখা খাতা বড় করে খুলুন
      </Button>
    </>
  );
}
