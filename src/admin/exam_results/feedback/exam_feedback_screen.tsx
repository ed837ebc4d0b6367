/*
 * Brings together the ratings of an exam's paper, the written notes and the permissions to sit it
 * again. Both replies are loaded as one value and handed to the three parts of the page.
 * `useAsShown` is told how to find and compare the permissions in that value; it gives the word on
 * each card and carries out a revocation.
 */
import { ExamResultsDeskApi } from '../../../api/desks/exam_results_calls';
import { Empty } from '../../../kit/look/empty';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { usePage } from '../../../kit/page/page_context';
import type { SavedArgs } from '../../../resume/resumable';
import { asInt, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { useAsShown } from '../../shared/decisions/use_as_shown';
import { DeskPage } from '../../shared/desk_page';
import { RatingsCard } from './ratings_card';
import { grantsIn, RetakeList } from './retake_list';

interface Props {
  id: number;
  /**
   * Left out or null, the page's usual title is taken.
   */
  title?: string | null;
}

/** What students think of an exam's paper, and who may sit it once more. */
export function ExamFeedbackScreen({ id, title }: Props) {
  const page = usePage();
  // The two requests run side by side. If either fails, `Promise.all` fails, so the page never
  // shows one half without the other.
  const read = async () => {
    const [ratings, retakes] = await Promise.all([
      ExamResultsDeskApi.adminExamRatings(id),
      ExamResultsDeskApi.adminRetakes(id),
    ]);
    return { ratings, retakes };
  };
  const feedback = useLoad(read, [id]);
  const shown = useAsShown({
    name: `retake of ${id}`,
    of: feedback,
    // The same function gives the list its rows, so both look at the same part of the reply.
    rows: ({ retakes }) => grantsIn(retakes),
    idOf: ({ user_id }) => user_id,
    // These are the values shown on a card, made into text for comparing. A value newly shown
    // there belongs here too.
    facts: ({ name, mobile, reason, used }) => [name, mobile, reason, used].map(asText),
  });

  // The last function tells whether the revocation has taken hold: it has when there is no longer
  // a grant to hand over.
  const revoke = (grant: JsonMap) =>
    page.attempt(() =>
      shown.decide(
        grant,
        () => ExamResultsDeskApi.adminRevokeRetake(id, asInt(grant.user_id) ?? 0),
        (now) => now === undefined,
      ),
    );

  return (
    <DeskPage embedded={false} dark retry title={title ?? 'মতামত ও অনুমতি'} of={feedback}>
      {({ ratings, retakes }) => (
        <Column gap={24}>
          <RatingsCard ratings={ratings} />
          <Notes notes={asList(ratings.notes).map(asMap)} />
          <RetakeList retakes={retakes} word={shown.word} onRevoke={revoke} />
        </Column>
      )}
    </DeskPage>
  );
}

// The keys written here must be those that `resumeFrom` reads. A missing title is saved as null,
// which is also what reading falls back to.
ExamFeedbackScreen.resumeAs = ({ id, title = null }: Props) => ({ id, title });
ExamFeedbackScreen.resumeFrom = (saved: SavedArgs): Props => ({
  id: saved.int('id'),
  title: saved.text('title', null),
});

/**
 * The stars are held between 0 and 5, as `repeat` throws on a negative number: 7 gives five stars,
 * -1 or a missing value none.
 */
const Notes = ({ notes }: { notes: readonly JsonMap[] }) => (
  <Column gap={10}>
    <Text heading={2}>{`লেখা মতামত (${notes.length})`}</Text>
    {notes.length === 0 && <Empty small>কেউ কিছু লেখেননি।</Empty>}
    <LongList>
      {notes.map((note, at) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a note is nothing but its place in the list
        <Card key={at} gap={4} padding={12}>
          <Row gap={8}>
            <Text color="gold" whole>
              {'★'.repeat(Math.max(0, Math.min(5, asInt(note.stars) ?? 0)))}
            </Text>
            <Text note lines={1}>
              {[asText(note.name), asText(note.mobile)].filter(Boolean).join(' · ')}
            </Text>
          </Row>
          <Text>{asText(note.note)}</Text>
        </Card>
      ))}
    </LongList>
  </Column>
);
