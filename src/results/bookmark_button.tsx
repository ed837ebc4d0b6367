import { Heart } from 'lucide-react';
import { useState } from 'react';
import { Api } from '../api/api';
import { StudentApi } from '../api/student_calls';
import { showSnack } from '../kit/layers/messenger';
import { usePage } from '../kit/page/page_context';
import { QuestionButton } from './question_button';

/** Keeps a question for later, or no longer. A tap counts at once; the backend has the last word. */
export function BookmarkButton({ questionId, wasKept }: { questionId: number; wasKept: boolean }) {
  const page = usePage();
  const [tapped, setTapped] = useState<boolean | null>(null);
  const isKept = tapped ?? wasKept;

  const toggle = async () => {
    const wanted = !isKept;
    setTapped(wanted);
    try {
      const answer = await StudentApi.toggleBookmark(questionId);
      if (answer !== wanted) setTapped(answer);
    } catch (failure) {
      // Another tap may have come meanwhile: only this one is taken back.
      setTapped((now) => !now);
      if (page.shown) showSnack(Api.errorMessage(failure));
    }
  };
  return (
    <QuestionButton
      icon={<Heart size={15} />}
      tone="primary"
      on={isKept}
      onPress={() => void toggle()}
    >
      {isKept ? 'সেভড' : 'সেভ'}
    </QuestionButton>
  );
}
