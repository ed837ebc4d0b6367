/*
 * Shows one question with its marks, the pages sent for it and, while the script takes photos, the
 * buttons to add more. Picked photos go to `photos` together with the question's id, and come back
 * to the card as `waiting`, `progress` and at last `pages`. While a photo is on its way or the
 * script is being handed in, pages can neither be added nor removed.
 */
import './question_card.css';
import { Card, Column, Row } from '../../kit/look/layout';
import { ProgressBar } from '../../kit/look/progress_bar';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { asInt, asNum, asText } from '../../util/parse';
import type { WrittenQuestion } from '../written_record';
import type { AnswerPhotos } from './answer_photos';
import { PhotoButtons } from './photo_buttons';
import { SentPages } from './sent_pages';

const MAX_PAGES = 4;

interface Props {
  question: WrittenQuestion;
  canUpload: boolean;
  /** The whole script may go up at once, so nobody has to sort its pages. */
  generalMode: boolean;
  /** It says nothing that no page was sent for this question. */
  hideMissing: boolean;
  /** How much of a photo has been sent, from 0 to 1; null while none is on its way. */
  progress: number | null;
  /** The script is being handed in. */
  busy: boolean;
  photos: AnswerPhotos;
}

/** One question, with the pages that answer it. */
export function QuestionCard(props: Props) {
  const { question, canUpload, progress, busy, photos } = props;
  const { pages } = question;
  // The number only decides whether marks are shown; the text is drawn from the field itself.
  const marks = asNum(question.marks) ?? 0;
  const words = asText(question.word_target);
  return (
    <Card gap={10}>
      <Row gap={10} align="start">
        <span className="written-order">{asText(question.order)}</span>
        <Column grow gap={2}>
          <Text size={15} weight={600} height={1.5}>
            {asText(question.prompt)}
          </Text>
          {words && <Text note>{`আনুমানিক ${words} শব্দ`}</Text>}
        </Column>
        {marks > 0 && (
          <Text note whole height={1.9}>
            {`${asText(question.marks)} নম্বর`}
          </Text>
        )}
      </Row>
      {pages.length > 0 && (
        <SentPages
          pages={pages}
          onRemove={canUpload && !busy && progress === null ? photos.removePage : undefined}
        />
      )}
      {pages.length === 0 && !canUpload && !props.hideMissing && (
        <Text size={14} color="error">
          এই প্রশ্নের কোনো ছবি দেওয়া হয়নি।
        </Text>
      )}
      {progress !== null && <Sending progress={progress} />}
      {canUpload && <AddPages {...props} />}
    </Card>
  );
}

/**
 * A photo that has yet to begin has progress 0 as well: the bar then gets null, while the text
 * says 0%. At 0.456 it says 46%.
 */
const Sending = ({ progress }: { progress: number }) => (
  <Column gap={4}>
    <ProgressBar value={progress > 0 ? progress : null} label="ছবি যাচ্ছে" />
    <Text note>{`ছবি যাচ্ছে… ${Math.round(progress * 100)}%`}</Text>
  </Column>
);

function AddPages({ question, generalMode, progress, busy, photos }: Props) {
  // Where `max_pages` gives no number, 4 pages are the limit.
  const limit = asInt(question.max_pages) ?? MAX_PAGES;
  // Photos for the whole script have the place null and so don't count here.
  const waiting = useValue(photos.waiting).filter(({ place }) => place === question.id);
  // Waiting photos already take up room, or more could be picked than the question may have: with
  // a limit of 4, 3 pages and 1 waiting photo close the buttons.
  const isFull = question.pages.length + waiting.length >= limit;
  return (
    <>
      {generalMode && <Text note>ঐচ্ছিক — উপরে সব ছবি একসাথে দিলে এখানে আলাদা করে দিতে হবে না।</Text>}
      <Row gap={10}>
        <PhotoButtons
          disabled={isFull || busy || progress !== null}
          onCamera={() => photos.pick(question.id, 'camera')}
          onGallery={() => photos.pick(question.id, 'gallery')}
        />
      </Row>
      {isFull && <Text note>{`এই প্রশ্নে সর্বোচ্চ ${limit} পাতা।`}</Text>}
    </>
  );
}
