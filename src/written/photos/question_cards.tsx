/*
 * Draws a card for each question and lets `questionPlace` decide how they are set out: not at all,
 * plainly, or inside a fold. The upload progress and the busy state are read here once and handed
 * down, so the cards follow a sending as it goes. A question without an entry in the progress map
 * gets null, which leaves its buttons usable.
 */
import { Fold } from '../../kit/look/fold';
import { Card } from '../../kit/look/layout';
import { useValue } from '../../kit/look/use_value';
import { Cards } from '../../kit/page/crash_card';
import { bn } from '../../util/digits';
import type { WrittenExam } from '../written_exam';
import type { WrittenRecord } from '../written_record';
import type { AnswerPhotos } from './answer_photos';
import { QuestionCard } from './question_card';
import { hasQuestionPages, questionPlace } from './question_place';

export function QuestionCards(props: {
  exam: WrittenExam;
  record: WrittenRecord;
  photos: AnswerPhotos;
}) {
  const { exam, record, photos } = props;
  const progress = useValue(photos.questions);
  const busy = useValue(exam.busy);
  const place = questionPlace(record);
  // This return has to stay below the `useValue` calls, as React needs the same hooks at every
  // drawing.
  if (place === 'none') return null;
  const cards = (
    <Cards gap={12}>
      {record.questions.map((question) => (
        <QuestionCard
          key={question.id}
          question={question}
          canUpload={record.canUpload}
          generalMode={record.generalMaxPages !== null}
          hideMissing={record.generalPages.length > 0 || record.pagesCount === 0}
          progress={progress.get(question.id) ?? null}
          busy={busy}
          photos={photos}
        />
      ))}
    </Cards>
  );
  if (place === 'plain') return cards;
  // Here the place is 'optional' or 'review'. As the fold's key it mounts the fold anew when one
  // turns into the other.
  const isReview = place === 'review';
  return (
    <Card padding={[4, 16]} gap={0}>
      <Fold
        key={place}
        title={
          isReview
            ? `প্রশ্নগুলো আবার দেখুন (${bn(record.questions.length)} টি)`
            : 'প্রশ্ন ধরে আলাদা করে দিতে চাইলে (ঐচ্ছিক)'
        }
        open={!isReview && hasQuestionPages(record)}
        data-key={isReview ? 'written-questions-folded' : undefined}
      >
        {cards}
      </Fold>
    </Card>
  );
}
