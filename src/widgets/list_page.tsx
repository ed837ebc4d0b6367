import type { ReactNode } from 'react';
import { ResponsiveCenter } from '../kit/look/layout';
import type { BarProps } from '../kit/page/bar';
import { Cards } from '../kit/page/crash_card';
import { type Load, Loaded } from '../kit/page/load';
import { Page } from '../kit/page/page';

interface Props<T> extends BarProps {
  of: Load<T>;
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
