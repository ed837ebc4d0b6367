import { isInExam } from '../api/open_exam';
import { nextFrame } from '../kit/page/frames';
import { type PageRoute, rootNavigator } from '../kit/page/navigator';
import { resumed } from '../resume/resume_spot';
import { isWriting } from '../written/photo_time';

/**
 * What is told unasked stands over the page on top; during an exam it waits on the home. The pages of
 * last time come first: opening later, they would take it away from who is reading it.
 */
export async function dialogPlace(home: PageRoute): Promise<PageRoute> {
  await resumed(home);
  await nextFrame();
  return (isInExam() || isWriting() ? null : rootNavigator.top) ?? home;
}
