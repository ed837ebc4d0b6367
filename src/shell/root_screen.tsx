import { useEffect } from 'react';
import { OwnWidth } from '../kit/look/own_width';
import { nextFrame } from '../kit/page/frames';
import { rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { DashboardShell, ExamInviteScreen, HomeScreen } from '../pages';
import { sharedExamId } from './shared_exam';
import { hasSidebar } from './wide_window';

/** What a signed-in person sees first. */
export function RootScreen() {
  const page = usePage();
  useEffect(() => {
    const greet = async () => {
      await nextFrame();
      const examEventId = sharedExamId();
      if (examEventId !== null && page.shown) {
        void rootNavigator.push(<ExamInviteScreen examEventId={examEventId} />);
      }
      const { tellNews } = await import('./news');
      if (page.shown) await tellNews(page);
    };
    greet().catch(() => {});
  }, [page]);
  return (
    <OwnWidth fill>{(width) => (hasSidebar(width) ? <DashboardShell /> : <HomeScreen />)}</OwnWidth>
  );
}
