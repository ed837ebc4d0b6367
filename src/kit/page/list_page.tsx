import type { ReactNode } from 'react';
import { ResponsiveCenter } from '../look/layout';
import type { BarProps } from './bar';
import { Cards } from './crash_card';
import { Loaded, type Loading } from './load';
import { Page } from './page';

interface Props<T> extends BarProps {
  of: Loading<T>;
  /** Whether a failure offers "আবার চেষ্টা". */
  retry?: boolean;
  /** Between the parts of the page, which stand below each other. */
  gap: number;
  children: (value: T) => ReactNode;
}

/** A page that shows one reply of the backend, and asks again when it is pulled down. */
export function ListPage<T>({ of, retry, gap, children, ...bar }: Props<T>) {
  return (
    <Page {...bar} onPull={of.pull} fill>
      <Loaded of={of} retry={retry}>
        {(value) => (
          <ResponsiveCenter maxWidth={760} padding={16}>
            <Cards gap={gap}>{children(value)}</Cards>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}
