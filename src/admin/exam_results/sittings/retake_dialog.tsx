import { useContext } from 'react';
import { ExamResultsDeskApi } from '../../../api/desks/exam_results_calls';
import { TextField } from '../../../kit/fields/text_field';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { Text } from '../../../kit/look/text';
import { LayerContext } from '../../../kit/page/page_context';
import { asFlag, asList, asMap } from '../../../util/parse';
import { SureRequest } from '../../../util/sure_request';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { useKeptText } from '../../shared/dialogs/kept_text';

interface Props {
  examId: number;
  userId: number;
  name: string;
  /** Whether the sitting still is as its row shows it. */
  isStill: () => Promise<boolean>;
}

/**
 * Allows a retake, never twice, as the student gets a message each time. After a lost answer, an unused
 * permission shows that it has worked.
 */
const granting = (examId: number, userId: number) =>
  new SureRequest((reason: string) => ExamResultsDeskApi.adminGrantRetake(examId, userId, reason), {
    read: async () => {
      const { data } = await ExamResultsDeskApi.adminRetakes(examId);
      return asList(data)
        .map(asMap)
        .some(({ user_id, used }) => user_id === userId && !asFlag(used));
    },
    find: (_, isThere, wasThere) => (isThere && !wasThere ? true : null),
  });

/** Lets a student sit the exam once more. Closes with whether that was done. */
export function RetakeDialog({ examId, userId, name, isStill }: Props) {
  const layer = useContext(LayerContext)!;
  const about = `retake-${examId}-${userId}`;
  const reason = useKeptText(about);
  const arrived = () => {
    reason.drop();
    layer.close(true);
  };
  const request = useSureRequest(about, () => granting(examId, userId), arrived);
  const send = () =>
    reason.sending(async (text) => {
      if (!request.isUnsure && !(await isStill())) return false;
      await request.send(text);
      return true;
    });
  return (
    <FormDialog title="আবার দেওয়ার অনুমতি" cancel="থাক" save="অনুমতি দিন" onSave={send}>
      <Text>{`${name} এই পরীক্ষাটি আরেকবার দিতে পারবেন। অনুমতিটি একবারই কাজে লাগবে।`}</Text>
      <TextField label="কারণ (ঐচ্ছিক)" hint="যেমন: পরীক্ষার মাঝে নেট চলে গিয়েছিল" {...reason.field} />
    </FormDialog>
  );
}
