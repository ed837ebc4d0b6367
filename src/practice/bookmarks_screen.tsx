/*
 * Shows the bookmarked questions as cards, each with its options, its explanation and a button to
 * take it out. `readBookmarks` feeds `useLoad`, and the one result drives the title, the pull to
 * renew and the list. An empty list leads to practice instead.
 */
import { Bookmark } from 'lucide-react';
import { PracticeApi } from '../api/practice_calls';
import { Button } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Heading } from '../kit/page/bar';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { Renewing } from '../kit/page/renewing';
import { SubjectsScreen } from '../pages';
import { RichLine } from '../question_text/rich_text';
import { asRecords, asText, type RecordMap } from '../util/parse';
import { HiddenFeatures, openUnlessLocked } from '../widgets/hidden_features';
import { CardList } from '../widgets/questions/card_list';
import { Explanation } from '../widgets/questions/explanation';
import { numbered, preloadCards } from '../widgets/questions/questions';
import { BookmarkButton } from './bookmark_button';
import { Options } from './options';

/**
 * The cards are prepared before the questions are returned, so the page does not get a list whose
 * cards are still to be loaded. A failure in either step fails the whole load.
 */
async function readBookmarks(): Promise<RecordMap[]> {
  const questions = numbered(asRecords(await PracticeApi.bookmarks()));
  await preloadCards(questions);
  return questions;
}

/** The questions that the student keeps, each with its answer. */
export function BookmarksScreen({ embedded = false }: { embedded?: boolean }) {
  const bookmarks = useLoad(readBookmarks, []);
  // Embedded, the count stands in the title as soon as there is a value. Pulling is offered only
  // then too, so it cannot run beside the first load.
  return (
    <Page
      title={embedded && bookmarks.value ? nameOf(bookmarks.value) : 'বুকমার্ক'}
      embedded={embedded}
      fill
      head={<Renewing of={bookmarks} />}
      onPull={bookmarks.value ? bookmarks.pull : undefined}
    >
      <Loaded of={bookmarks} retry={false}>
        {(questions) =>
          questions.length === 0 ? (
            <NoBookmarks />
          ) : (
            <ResponsiveCenter maxWidth={760} padding={[16, 12, 2, 12]}>
              <Column gap={12}>
                <Heading>{nameOf(questions)}</Heading>
                <CardList questions={questions}>
                  {(question) => <Bookmarked question={question} />}
                </CardList>
              </Column>
            </ResponsiveCenter>
          )
        }
      </Loaded>
    </Page>
  );
}

/**
 * Takes only the array's length: three questions give "(3)", and none gives the bare word without
 * a zero.
 */
const nameOf = ({ length }: RecordMap[]) => (length > 0 ? `বুকমার্ক (${length})` : 'বুকমার্ক');

function NoBookmarks() {
  const page = usePage();
  // The check and the opening are passed as functions, so the lock is looked up at the tap and not
  // at drawing.
  const practise = () =>
    openUnlessLocked(
      'বিষয়ভিত্তিক অনুশীলন',
      () => HiddenFeatures.locked('subjects'),
      () => void page.push(<SubjectsScreen />),
    );
  return (
    <Empty
      icon={<Bookmark size={56} />}
      action={
        <Button fit onPress={practise}>
          অনুশীলন করুন
        </Button>
      }
    >
      {'কোনো বুকমার্ক নেই।\nঅনুশীলনের রিভিউতে বুকমার্ক করুন।'}
    </Empty>
  );
}

/**
 * `initial` is true because everything in this list is a bookmark, so the first tap removes. The
 * new state lives in the button and the card is not taken away here, so a second tap can keep the
 * question again.
 */
function Bookmarked({ question }: { question: RecordMap }) {
  return (
    <>
      <RichLine text={asText(question.stem)} size={16} weight={700} height={1.45} />
      <Options question={question} color="green" />
      <Explanation text={question.explanation} />
      <Row justify="end" margin={[-4, -12, -8, 0]}>
        <BookmarkButton id={question.id} initial />
      </Row>
    </>
  );
}
