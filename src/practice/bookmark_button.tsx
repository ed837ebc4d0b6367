import { Bookmark } from 'lucide-react';
import { useState } from 'react';
import { PracticeApi } from '../api/practice_calls';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { usePage } from '../kit/page/page_context';
import { turnBookmark } from '../widgets/questions/turn_bookmark';

interface Props {
  id: number;
  /** Whether it is kept already; null where that could not be read. */
  initial: boolean | null;
  /** `initial` is still being asked for. */
  waiting?: boolean;
}

/** Keeps a question among the bookmarks, or takes it out. The backend has the word on which. */
export function BookmarkButton({ id, initial, waiting }: Props) {
  const page = usePage();
  const [answer, setAnswer] = useState<boolean | null>(null);
  const isKept = answer ?? initial;

  const toggle = () =>
    page.attempt(async () => {
      // The backend only toggles: without asking first, a tap that is to keep a question could remove it.
      const wasKept = isKept === null && (await PracticeApi.bookmarkIds()).includes(id);
      const now = wasKept || (await turnBookmark(id, !isKept));
      if (!page.shown) return;
      setAnswer(now);
      showSnack(now ? 'বুকমার্কে যোগ হয়েছে' : 'বুকমার্ক থেকে সরানো হয়েছে', { seconds: 1 });
    });
  return (
    <Button
      kind="text"
      icon={<Bookmark size={18} fill={isKept ? 'currentColor' : 'none'} />}
      busy={waiting || undefined}
      onPress={toggle}
    >
      {isKept ? 'বুকমার্কড' : 'বুকমার্ক'}
    </Button>
  );
}
