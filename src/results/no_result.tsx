import { CircleAlert, Hourglass } from 'lucide-react';
import { ExamApi } from '../api/exam_calls';
import { IconSquare } from '../kit/look/icon_square';
import { Card } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useLoad } from '../kit/page/load';
import { errorMessage, HttpFailure } from '../util/failure';
import { asText } from '../util/parse';
import { MyIdCard } from '../widgets/people/my_id_card';

/** In place of a result that can't be had; mostly it is not out yet, and the backend says when. */
export function NoResult({ examEventId, failure }: { examEventId: number; failure: unknown }) {
  const isRefused = failure instanceof HttpFailure && failure.status === 403;
  const title = useLoad(
    async () => (isRefused ? asText((await ExamApi.examEvent(examEventId)).title) : ''),
    [examEventId, isRefused],
    { again: 'never' },
  );
  return (
    <>
      <Card align="center" gap={12} padding={[28, 20]}>
        {isRefused ? (
          <IconSquare icon={Hourglass} color="deep-gold" large />
        ) : (
          <IconSquare icon={CircleAlert} color="muted" large />
        )}
        {isRefused && (
          // A blank keeps the place of a name that is still to come.
          <Text align="center" heading={2}>
            {title.value || ' '}
          </Text>
        )}
        <Text size={20} weight={700} align="center" height={1.45}>
          {withDatesWhole(errorMessage(failure))}
        </Text>
      </Card>
      <MyIdCard hint="ফল প্রকাশের পর মেধাতালিকায় নামের পাশে এই আইডি মিলিয়ে নিজের সারিটা খুঁজে নিন।" />
    </>
  );
}

/** A day and its month stay on one line. */
const withDatesWhole = (text: string) => text.replace(/([0-9০-৯]) /g, '$1\u00a0');
