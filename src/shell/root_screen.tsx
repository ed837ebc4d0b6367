import { useEffect } from 'react';
import { Home } from '../home/home';
import { OwnWidth } from '../kit/look/own_width';
import { nextFrame } from '../kit/page/frames';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { ExamInviteScreen } from '../pages';
import { sharedExamId } from '../resume/shared_exam';

/** From this width on, in pixels, the home has a sidebar. */
const SIDEBAR_FROM = 900;

/** Opens the exam that a link led to, and what there is to tell. */
async function greet(page: PageRoute): Promise<void> {
  await nextFrame();
  const examEventId = sharedExamId();
  if (examEventId !== null && page.shown) {
    void rootNavigator.push(<ExamInviteScreen examEventId={examEventId} />);
  }
  const { tellNews } = await import('./news');
  if (page.shown) await tellNews(page);
}

/** What a signed-in person sees first. */
export function RootScreen() {
  const page = usePage();
  useEffect(() => {
    greet(page).catch(() => {});
  }, [page]);
  return <OwnWidth fill>{(width) => <Home isWide={width >= SIDEBAR_FROM} />}</OwnWidth>;
}
