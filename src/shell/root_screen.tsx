import { useEffect } from 'react';
import { nextFrame } from '../kit/frames';
import { usePage } from '../kit/page_context';
import { HomeScreen } from '../pages';

/** What a signed-in person sees first. */
export function RootScreen() {
  const page = usePage();
  useEffect(() => {
    const greet = async () => {
      await nextFrame();
      const { tellNews } = await import('./news');
      if (page.shown) await tellNews(page);
    };
    greet().catch(() => {});
  }, [page]);
  return <HomeScreen />;
}
