/*
 * Runs a practice from drawing the questions to showing their review. `draw` picks the source, the
 * load wraps the questions in a `PracticeSet`, and the cards and the submit button share that set:
 * the cards write picks, the button counts them. Submitting closes the set and sends it; the reply
 * becomes `review`, which removes the button, puts the score above the cards and gives each card
 * its entry. `resumeAs` and `resumeFrom` turn the screen's arguments into plain data and back.
 */
import { Check } from 'lucide-react';
import { startTransition, useDeferredValue, useEffect, useState } from 'react';
import { AppTrace } from '../api/app_trace';
import { ExamApi } from '../api/exam_calls';
import { PracticeApi } from '../api/practice_calls';
import { needWhole } from '../api/shape';
import { Button } from '../kit/look/button';
import { Empty } from '../kit/look/empty';
import { ResponsiveCenter } from '../kit/look/layout';
import { useValue } from '../kit/look/use_value';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { useWork } from '../kit/page/unsaved';
import type { SavedArgs } from '../resume/resumable';
import { asRecords, type JsonMap } from '../util/parse';
import { Value } from '../util/value';
import { HiddenFeatures } from '../widgets/hidden_features';
import { CardList } from '../widgets/questions/card_list';
import { numbered, preloadCards } from '../widgets/questions/questions';
import { BookmarkButton } from './bookmark_button';
import type { Mistakes } from './mistake_book';
import { PracticeQuestion } from './practice_question';
import { PracticeSet } from './practice_set';
import { type Review, readReview } from './review';
import { ScoreBanner } from './score_banner';
import { TutorButton } from './tutor_button';

/** Where the questions come from: the first of `mq`, `xtrack`, `topic` and `track` that is given. */
interface Source {
  track?: number | null;
  topic?: number | null;
  /** An exam track of the exam hub. */
  xtrack?: number | null;
  /** The book of mistakes. */
  mq?: boolean;
  /** Only those of this exam. */
  mev?: number | null;
  /**
   * Which mistakes to draw. Like `mev`, it has an effect only together with `mq`.
   */
  mo?: Mistakes;
}

interface Props extends Source {
  title: string;
}

/**
 * The order of the tests is the order of precedence: with both `mq` and a topic of 5, the mistakes
 * are drawn and the topic is ignored. The loose comparison with null skips null and undefined
 * alike but lets an id of 0 through.
 */
function draw({ track, topic, xtrack, mq, mev, mo }: Source): Promise<unknown[]> {
  if (mq) return PracticeApi.mistakeQuiz(mev ?? null, mo ?? 'all');
  if (xtrack != null) return ExamApi.examTrackQuestions(xtrack);
  if (topic != null) return PracticeApi.practiceTopic(topic);
  return PracticeApi.practiceNext(needWhole(track, 'track'));
}

/** A few questions without a clock, and right after them what was right and why. */
export function PracticeScreen({ title, track, topic, xtrack, mq, mev, mo }: Props) {
  const page = usePage();
  // Each run of this load builds a new `PracticeSet` without picks, so a repeated load would throw
  // away what the student has answered. The dependencies are the single fields, because an object
  // made during the render would differ every time.
  const practice = useLoad(
    async () => {
      const source = { track, topic, xtrack, mq, mev, mo };
      const questions = numbered(asRecords(await draw(source)));
      await preloadCards(questions);
      return new PracticeSet(questions);
    },
    [track, topic, xtrack, mq, mev, mo],
    { again: 'never' },
  );
  const [review, setReview] = useState<Review | null>(null);
  // The tutor button of the review takes its visibility from the same module as `HiddenFeatures`,
  // so the loading is set off here, well before the review is drawn.
  useEffect(() => {
    AppTrace.enter('PracticeScreen');
    HiddenFeatures.ensureLoaded();
  }, []);

  const set = practice.value ?? null;
  // `handIn` closes the set before it sends, so a second press finds it closed. If sending fails,
  // the set opens again and the error passes through, leaving `review` null and the button in
  // place for another try. The review redraws every card, hence the transition.
  const submit = (set: PracticeSet) =>
    page.attempt(async () => {
      const reply = await set.handIn(ExamApi.submitAttempt);
      startTransition(() => setReview(readReview(reply)));
    });
  return (
    <Page title={title} fill float={!review && <SubmitButton set={set} onPress={submit} />}>
      <Loaded of={practice} retry={false}>
        {(set) =>
          set.questions.length > 0 ? (
            <Questions set={set} review={review} />
          ) : (
            <Empty>এই মুহূর্তে প্রশ্ন নেই</Empty>
          )
        }
      </Loaded>
    </Page>
  );
}

// Only the arguments are kept, neither the drawn questions nor the picks, so a resumed screen
// draws its questions anew. Absent fields get the explicit defaults that `resumeFrom` also falls
// back on.
PracticeScreen.resumeAs = ({ title, track, topic, xtrack, mq, mev, mo }: Props): JsonMap => ({
  title,
  track: track ?? null,
  topic: topic ?? null,
  xtrack: xtrack ?? null,
  mq: mq ?? false,
  mev: mev ?? null,
  mo: mo ?? 'all',
});
PracticeScreen.resumeFrom = (saved: SavedArgs): Props => {
  // Saved text can be any string. Whatever is not exactly `wrong` or `blank` becomes `all`, which
  // also narrows the type to `Mistakes`.
  const mo = saved.text('mo', 'all');
  return {
    title: saved.text('title', 'অনুশীলন'),
    track: saved.int('track', null),
    topic: saved.int('topic', null),
    xtrack: saved.int('xtrack', null),
    mq: saved.flag('mq'),
    mev: saved.int('mev', null),
    mo: mo === 'wrong' || mo === 'blank' ? mo : 'all',
  };
};

/**
 * Hooks cannot be called conditionally, so the button listens to this constant while there is no
 * set yet. It sits outside the component to stay the same object between renders, and nothing may
 * write to it.
 */
const NONE = new Value(0);

/** Hovers over the questions and counts the answers. */
function SubmitButton(props: {
  set: PracticeSet | null;
  onPress: (set: PracticeSet) => Promise<unknown>;
}) {
  const { set, onPress } = props;
  // The card that was tapped is drawn first: the student waits for that.
  const picked = useDeferredValue(useValue(set?.count ?? NONE));
  // This is 0 both while the questions load and when none were drawn, and either way the button is
  // disabled. With 3 picks among 10 questions the label ends in (3/10).
  const count = set?.questions.length ?? 0;
  // Holds from the first pick on. It ends with the button itself, which is taken away as soon as
  // the review is there.
  useWork(picked > 0);
  return (
    <Button
      kind="brand"
      fit
      icon={<Check size={20} />}
      disabled={count === 0}
      // A slow phone may still show this button after the answers were handed in.
      onPress={() => set?.closed.now === false && onPress(set)}
    >
      {`জমা দিন (${picked}/${count})`}
    </Button>
  );
}

function Questions({ set, review }: { set: PracticeSet; review: Review | null }) {
  const isReviewed = review !== null;
  // The bookmark buttons appear only in the review, so the first run returns an empty list without
  // a request. When `isReviewed` turns true the load runs again and fetches the ids.
  const bookmarks = useLoad<readonly unknown[]>(
    async () => (isReviewed ? PracticeApi.bookmarkIds() : []),
    [isReviewed],
    { again: 'never' },
  );
  return (
    <>
      {review && <ScoreBanner result={review.result} />}
      <ResponsiveCenter maxWidth={760} padding={[12, 12, 2, 12]}>
        <CardList questions={set.questions}>
          {(question) => (
            <PracticeQuestion
              question={question}
              set={set}
              entry={review?.entries.get(question.id)}
            >
              <TutorButton id={question.id} />
              <BookmarkButton
                id={question.id}
                initial={bookmarks.value?.includes(question.id) ?? null}
                waiting={bookmarks.state.is === 'pending'}
              />
            </PracticeQuestion>
          )}
        </CardList>
      </ResponsiveCenter>
    </>
  );
}
