import { Heart } from 'lucide-react';
import { useState } from 'react';
import { usePage } from '../../kit/page/page_context';
import { turnBookmark } from '../../widgets/questions/turn_bookmark';
import { QuestionButton } from './question_button';

/** Keeps a question for later, or no longer. A tap counts at once; the backend has the last word. */
export function BookmarkButton({ questionId, wasKept }: { questionId: number; wasKept: boolean }) {
  const page = usePage();
  const [tapped, setTapped] = useState<boolean | null>(null);
  const isKept = tapped ?? wasKept;

  const toggle = async () => {
    const wanted = !isKept;
    setTapped(wanted);
    const counted = await page.attempt(async () => {
      const answer = await turnBookmark(questionId, wanted);
      if (answer !== wanted) setTapped(answer);
    });
    // Another tap may have come meanwhile: only this one is taken back.
    if (!counted) setTapped((now) => !now);
  };
  /** Taps do not wait for each other. */
  const tap = () => {
    void toggle();
  };
  return (
    <QuestionButton icon={<Heart size={15} />} tone="primary" on={isKept} onPress={tap}>
      {isKept ? 'সেভড' : 'সেভ'}
    </QuestionButton>
  );
}
