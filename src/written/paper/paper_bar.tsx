import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { bn } from '../../util/digits';
import { HandInButton } from '../hand_in_button';
import type { AnswerPhotos } from '../photos/answer_photos';
import { PhotoButtons } from '../photos/photo_buttons';
import { useUploading } from '../photos/use_uploading';
import type { WrittenExam } from '../written_exam';

/** So many pages a script may have where the record has ceased to say. */
const MOST_PAGES = 40;

/** At the foot of the open question paper: photos and handing in, without going back. */
export function PaperBar({ exam, photos }: { exam: WrittenExam; photos: AnswerPhotos }) {
  const record = useValue(exam.record);
  const busy = useValue(exam.busy);
  const progress = useValue(exam.generalProgress);
  const uploading = useUploading(exam, photos);
  const waiting = useValue(photos.waiting).length;
  if (!record?.canUpload) return null;
  const { pagesCount, generalMaxPages } = record;
  const all = pagesCount + waiting;
  const mayAdd = !busy && !uploading && all < (generalMaxPages ?? MOST_PAGES);
  return (
    <ResponsiveCenter maxWidth={760} padding={[6, 12, 8, 12]}>
      <Column gap={6} data-key="paper-submit-bar">
        <Text note lines={1} data-key="paper-submit-note">
          {progress
            ? `ছবি যাচ্ছে… ${bn(progress.current)} / ${bn(progress.total)}`
            : noteOf(pagesCount, waiting, uploading)}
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
            onPress={photos.handIn}
            data-key="paper-submit"
          >
            খাতা জমা দিন
          </HandInButton>
        </Row>
      </Column>
    </ResponsiveCenter>
  );
}

function noteOf(pagesCount: number, waiting: number, uploading: boolean): string {
  if (uploading) return 'ছবি উঠছে…';
  if (waiting > 0) return `${bn(waiting)} টি ছবি এখনো যায়নি — জমা চাপলে আগে সেগুলো যাবে।`;
  return pagesCount === 0
    ? 'লেখা শেষে খাতার পাতাগুলোর ছবি দিন, তারপর জমা।'
    : `${bn(pagesCount)} টি ছবি দেওয়া হয়েছে — চাপলেই জমা।`;
}
