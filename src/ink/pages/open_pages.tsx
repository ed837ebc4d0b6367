import { lazyPage } from '../../kit/page/lazy_page';
import { rootNavigator } from '../../kit/page/navigator';
import type { JsonMap } from '../../util/parse';
import { type InkedPage, inkedPage } from '../model/inked_page';
import type { PagesScreenProps } from './pages_screen';

/** The tools of a marker are loaded with it: whoever shows a small picture of a page needs none. */
const PagesScreen = lazyPage(async () => (await import('./pages_screen')).PagesScreen);

type Options = Partial<Omit<PagesScreenProps, 'pages' | 'initial' | 'onIndex'>>;

/**
 * Opens a script's pages over the whole window. Ink that is drawn there is in these same pages
 * afterwards. Resolves, once it is closed, with the place of the page that was shown last.
 */
export async function openPagesFullscreen(
  pages: readonly InkedPage[],
  initial: number,
  options: Options = {},
): Promise<number> {
  let last = initial;
  await rootNavigator.push(
    <PagesScreen
      title="খাতা"
      canDraw={false}
      startDrawing={false}
      meId={null}
      {...options}
      pages={pages}
      initial={initial}
      onIndex={(index) => {
        last = index;
      }}
    />,
  );
  return last;
}

/** A student's own script with the teacher's ink, to be read. */
export const openMarkedPages = (pages: readonly JsonMap[], initial = 0): Promise<number> =>
  openPagesFullscreen(pages.map(inkedPage), initial, { title: 'দেখা খাতা', isResult: true });
