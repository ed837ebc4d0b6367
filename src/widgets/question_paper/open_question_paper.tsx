import type { ReactNode } from 'react';
import type { PageRoute } from '../../kit/page/navigator';
import type { JsonMap } from '../../util/parse';
import type { Value } from '../../util/value';
import { PaperViewerScreen } from './paper_viewer_screen';

interface PaperOptions {
  initial?: number;
  /** Above the page: the clock. */
  top?: ReactNode;
  /** At the foot: photos and handing in. */
  bottom?: ReactNode;
  /** The viewer closes itself when this turns true. */
  hide?: Value<boolean>;
}

/** Opens a question paper, or its answers, over the page. Resolves when it has been closed. */
export async function openQuestionPaper(
  page: PageRoute,
  files: readonly JsonMap[],
  { initial = 0, ...options }: PaperOptions = {},
): Promise<void> {
  if (files.length === 0 || options.hide?.now) return;
  const first = Math.min(Math.max(initial, 0), files.length - 1);
  await page.push(<PaperViewerScreen {...options} files={files} initial={first} />);
}
