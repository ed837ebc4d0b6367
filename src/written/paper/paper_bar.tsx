import { Button } from '../../kit/look/button';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { bn } from '../../util/digits';
import { HandInButton } from '../hand_in_button';
import type { AnswerPhotos } from '../photos/answer_photos';
import { PhotoButtons } from '../photos/photo_buttons';
import type { UploadPosition, WrittenExam } from '../written_exam';

/** So many pages a script may have where the record has ceased to say. */
const MOST_PAGES = 40;

/** At the foot of the open question paper: photos and handing in, without going back. */
export function PaperBar({ exam, photos }: { exam: WrittenExam; photos: AnswerPhotos }) {
  const record = useValue(exam.record);
  const busy = useValue(exam.busy);
  const progress = useValue(exam.generalProgress);
  const uploading = useValue(exam.questionProgress).size > 0 || progress !== null;
  const error = useValue(exam.error);
  if (!record?.canUpload) return null;
  const { pagesCount, generalMaxPages } = record;
  const mayAdd = !busy && !uploading && pagesCount < (generalMaxPages ?? MOST_PAGES);
  return (
    <ResponsiveCenter maxWidth={760} padding={[6, 12, 8, 12]}>
      <Column gap={6} data-key="paper-submit-bar">
        <Text note lines={1} data-key="paper-submit-note">
          {error ?? noteOf(pagesCount, progress, uploading)}
        </Text>
        <Row gap={8}>
          {error === null ? (
            <PhotoButtons
              small
              disabled={!mayAdd}
              onCamera={photos.shootGeneral}
              onGallery={photos.pickMany}
            />
          ) : (
            // Nobody knows which pages have arrived: who added to them now might send one twice.
            <Column grow>
              <Button kind="outlined" onPress={exam.load}>
                আবার চেষ্টা
              </Button>
            </Column>
          )}
          <HandInButton
            enabled={pagesCount > 0 && !busy && !uploading}
            busy={busy}
            onPress={exam.submit}
            data-key="paper-submit"
          >
            খাতা জমা দিন
          </HandInButton>
        </Row>
      </Column>
    </ResponsiveCenter>
  );
}

function noteOf(pagesCount: number, progress: UploadPosition | null, uploading: boolean): string {
  if (progress) return `ছবি যাচ্ছে… ${bn(progress.current)} / ${bn(progress.total)}`;
  if (uploading) return 'ছবি উঠছে…';
  return pagesCount === 0
    ? 'লেখা শেষে খাতার পাতাগুলোর ছবি দিন, তারপর জমা।'
    : `${bn(pagesCount)} টি ছবি দেওয়া হয়েছে — চাপলেই জমা।`;
}
