import { useEffect, useEffectEvent } from 'react';
import { Api } from '../api/api';
import { PreviewMode } from '../api/preview_mode';
import { nextFrame } from '../kit/page/frames';
import { usePage } from '../kit/page/page_context';

/**
 * Runs `restart` when an administrator has changed between the student view and the own one. A
 * course page that does it for itself leaves the home as it is.
 */
export function useViewSwitch(restart: () => void): void {
  const page = usePage();
  const run = useEffectEvent(restart);
  useEffect(() => {
    const switched = async () => {
      if (PreviewMode.fromCourse) return;
      await nextFrame();
      // The end of a session ends the student view too.
      if (page.shown && Api.I.token !== null) run();
    };
    return PreviewMode.asGuest.watch(() => void switched());
  }, [page]);
}
