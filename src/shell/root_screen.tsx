import { useEffect } from 'react';
import { OwnWidth } from '../kit/look/own_width';
import { nextFrame } from '../kit/page/frames';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { DashboardShell, ExamInviteScreen, HomeScreen } from '../pages';
import { sharedExamId } from './shared_exam';
import { hasSidebar } from './wide_window';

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
  return (
    <OwnWidth fill>{(width) => (hasSidebar(width) ? <DashboardShell /> : <HomeScreen />)}</OwnWidth>
  );
}
