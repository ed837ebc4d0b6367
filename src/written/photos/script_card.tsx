/*
 * Draws the card on which a script is sent as one run of pages: the pages that arrived come as
 * props, the progress and the photos still waiting as live values of `photos`. While a general
 * sending runs or the script is being handed in, both buttons and the removal of pages are shut
 * off. Without `canUpload` the buttons and hints go, and the pages can only be looked at.
 */
import { Camera, Images } from 'lucide-react';
import { Button } from '../../kit/look/button';
import { Card, Column, Row } from '../../kit/look/layout';
import { ProgressBar } from '../../kit/look/progress_bar';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import type { RecordMap } from '../../util/parse';
import type { AnswerPhotos } from './answer_photos';
import { SentPages } from './sent_pages';

/** The whole script as one row of pages, whatever they answer. */
export function ScriptCard(props: {
  pages: RecordMap[];
  maxPages: number;
  canUpload: boolean;
  /** It is being handed in. */
  busy: boolean;
  photos: AnswerPhotos;
}) {
  const { pages, maxPages, canUpload, busy, photos } = props;
  const progress = useValue(photos.general);
  // Photos with a place belong elsewhere and must not use up the room of this card.
  const waiting = useValue(photos.waiting).filter(({ place }) => place === null);
  // Waiting photos take up room before they arrive: with `maxPages` 12, 10 sent and 2 waiting are
  // full.
  const isFull = pages.length + waiting.length >= maxPages;
  // Kept apart from `isFull`, because a full script must still let a page be removed to make room
  // for another.
  const rests = busy || progress !== null;
  const disabled = isFull || rests;
  return (
    <Card gap={12}>
      <Row gap={10} justify="between">
        <Text heading={2}>উত্তরের খাতার ছবি</Text>
        {pages.length > 0 && <Text note>{`${pages.length} পাতা`}</Text>}
      </Row>
      {canUpload && (
        <Text note height={1.55}>
          লেখা শেষ হলে খাতার সব পাতার ছবি এখানে একসাথে দিন — পাতার ক্রম ঠিক রেখে। কোন পাতায় কোন প্রশ্নের উত্তর, তা
          বাছতে হবে না।
        </Text>
      )}
      {pages.length > 0 && (
        <SentPages pages={pages} onRemove={canUpload && !rests ? photos.removePage : undefined} />
      )}
      {progress && (
        <Column gap={4}>
          <ProgressBar label="ছবি যাচ্ছে" />
          <Text note>{`ছবি যাচ্ছে… ${progress.current} / ${progress.total}`}</Text>
        </Column>
      )}
      {canUpload && (
        <>
          <Button
            icon={<Images size={20} />}
            disabled={disabled}
            onPress={() => void photos.pickMany()}
          >
            গ্যালারি থেকে সব পাতা একসাথে দিন
          </Button>
          <Button
            kind="outlined"
            icon={<Camera size={20} />}
            disabled={disabled}
            onPress={() => void photos.shootGeneral()}
          >
            ক্যামেরায় ছবি তুলুন (এক পাতা করে)
          </Button>
          {isFull && <Text note>{`একটা খাতায় সর্বোচ্চ ${maxPages} পাতা।`}</Text>}
        </>
      )}
    </Card>
  );
}
