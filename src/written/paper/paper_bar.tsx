/*
 * Keeps the photo buttons and the handing in within reach while the question paper is open. The
 * bar holds no state: it follows the values of the exam and of its photos, and works out from them
 * what may be pressed and which note stands above the buttons. A press goes back to the same
 * `photos` object, whose progress then changes the bar again.
 */
import { confirm } from '../../kit/layers/dialog';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { usePage } from '../../kit/page/page_context';
import { bn } from '../../util/digits';
import { HandInButton } from '../hand_in_button';
import type { AnswerPhotos } from '../photos/answer_photos';
import { PhotoButtons } from '../photos/photo_buttons';
import { useUploading } from '../photos/use_uploading';
import type { WrittenExam } from '../written_exam';
import type { WrittenRecord } from '../written_record';

/** How many pages a script may have where the record has ceased to say. */
const MOST_PAGES = 40;

/** At the foot of the open question paper: photos and handing in, without going back. */
export function PaperBar({ exam, photos }: { exam: WrittenExam; photos: AnswerPhotos }) {
  const record = useValue(exam.record);
  const busy = useValue(exam.busy);
  const progress = useValue(photos.general);
  const uploading = useUploading(photos);
  const waiting = useValue(photos.waiting).length;
  const page = usePage();
  // This return comes after the hooks, which React needs in the same order at each drawing.
  if (!record?.canUpload) return null;
  const { pagesCount, generalMaxPages, isGrace } = record;
  // Waiting photos count as pages: with 10 in the script and 2 waiting the question speaks of 12,
  // and a limit of 12 is reached.
  const all = pagesCount + waiting;
  // The photos can't be seen from here, and the gallery's button is near.
  const handIn = async () => {
    // In the grace time the script goes without a question, as `||` then skips `confirm`.
    if (isGrace || (await confirm(page, questionOf(all)))) await photos.handIn();
  };
  const mayAdd = !busy && !uploading && all < (generalMaxPages ?? MOST_PAGES);
  return (
    <ResponsiveCenter maxWidth={760} padding={[6, 12, 8, 12]}>
      <Column gap={6} data-key="paper-submit-bar">
        <Text note lines={1} data-key="paper-submit-note">
          {progress
            ? `ছবি যাচ্ছে… ${bn(progress.current)} / ${bn(progress.total)}`
            : noteOf(record, waiting, uploading)}
        </Text>
        <Row gap={8}>
          <PhotoButtons
            small
            disabled={!mayAdd}
            onCamera={photos.shootGeneral}
            onGallery={photos.pickMany}
          />
          <HandInButton
            enabled={all > 0 && !busy && !uploading}
            busy={busy}
            onPress={handIn}
            data-key="paper-submit"
          >
            খাতা জমা দিন
          </HandInButton>
        </Row>
      </Column>
    </ResponsiveCenter>
  );
}

const questionOf = (pages: number) => ({
  title: `${bn(pages)} পাতার খাতা জমা দেবেন?`,
  text: 'এখনো সময় আছে। জমা দিলে আর কোনো ছবি যোগ বা বাদ দেওয়া যাবে না।',
  no: 'না',
  yes: 'জমা দিন',
  'data-key': 'paper-submit-sure',
});

function noteOf({ pagesCount, isGrace }: WrittenRecord, waiting: number, uploading: boolean) {
  // The order matters: with no page in the script but 2 photos waiting, the student reads of those
  // 2 and not that photos are still to be taken.
  if (uploading) return 'ছবি উঠছে…';
  if (waiting > 0) return `${bn(waiting)} টি ছবি এখনো যায়নি — জমা চাপলে আগে সেগুলো যাবে।`;
  if (pagesCount === 0) return 'লেখা শেষে খাতার পাতাগুলোর ছবি দিন, তারপর জমা।';
  return `${bn(pagesCount)} টি ছবি দেওয়া হয়েছে${isGrace ? ' — চাপলেই জমা।' : '।'}`;
}
