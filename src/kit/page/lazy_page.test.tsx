import { renderToString } from 'react-dom/server';
import { expect, test, vi } from 'vitest';
import { lazyPage } from './lazy_page';
import { Navigator } from './navigator';
import { Page } from './page';
import { PageContext } from './page_context';

vi.mock('../look/use_value', () => ({ useValue: ({ now }: { now: unknown }) => now }));

test('a page that is still to come has no bar of its own inside another one', () => {
  const Coming = lazyPage(() => new Promise<() => null>(() => {}));
  const page = new Navigator(null, 'first').top!;
  const bars = (view: React.ReactNode) =>
    renderToString(<PageContext value={page}>{view}</PageContext>).match(/<header/g);
  expect(bars(<Coming />)).toHaveLength(1);
  const inside = (
    <Page title="">
      <Coming />
    </Page>
  );
  expect(bars(inside)).toHaveLength(1);
});
