import { useState } from 'react';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Button } from '../../../kit/look/button';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { dialogWidth } from '../../shared/dialogs/dialog_width';
import { ExamEndField } from '../fields/exam_end_field';

/**
 * The answer of the dialog: whether a draft opens at once or at a moment that is picked next, and until when.
 */
export interface Publishing {
  isNow: boolean;
  end: Date | null;
}

interface Props {
  /** How much the exam asks, in words. */
  count: string;
  close: (answer?: Publishing) => void;
}

/** The last question before students see an exam. */
export function PublishDialog({ count, close }: Props) {
  const [end, setEnd] = useState<Date | null>(null);
  return (
    <Dialog
      title="পরীক্ষা প্রকাশ করবেন?"
      width={dialogWidth()}
      actions={
        <>
          <CancelButton onPress={() => close()} />
          <Button kind="text" fit small onPress={() => close({ isNow: false, end })}>
            তারিখ দিয়ে
          </Button>
          <Button fit small onPress={() => close({ isNow: true, end })}>
            এখনই প্রকাশ
          </Button>
        </>
      }
    >
      <Column gap={14}>
        <Text>
          {`প্রকাশ করলে শিক্ষার্থীরা পরীক্ষাটি দেখতে ও দিতে পারবে (এখন ${count} আছে)।\n\n"এখনই" চাপলে এই মুহূর্তে খুলে যাবে। শেষ সময় না দিলে ঐ দিনের রাত ১২টা পর্যন্ত চলবে।`}
        </Text>
        <ExamEndField end={end} start={null} onChange={setEnd} />
      </Column>
    </Dialog>
  );
}
