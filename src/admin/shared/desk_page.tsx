import type { ComponentProps, ReactNode } from 'react';
import { ResponsiveCenter } from '../../kit/look/layout';
import { Loaded, type Loading } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { Renewing } from '../../kit/page/renewing';

interface Props<T> extends Omit<ComponentProps<typeof Page>, 'head' | 'fill' | 'children'> {
  of: Loading<T>;
  /** Whether a failure is shown with "আবার চেষ্টা". */
  retry?: boolean;
  /** Hides the old content while it is loaded anew. */
  fresh?: boolean;
  maxWidth?: number;
  padding?: ComponentProps<typeof ResponsiveCenter>['padding'];
  children: (value: T) => ReactNode;
}

/** A desk that shows one reply of the backend. Pulled down, it asks again. */
export function DeskPage<T>(props: Props<T>) {
  const { of, retry = false, fresh, maxWidth = 760, padding = 16, children, ...page } = props;
  return (
    <Page
      embedded
      onPull={() => void of.pull()}
      {...page}
      fill
      head={!fresh && <Renewing of={of} />}
    >
      <Loaded of={of} retry={retry} fresh={fresh}>
        {(value) => (
          <ResponsiveCenter maxWidth={maxWidth} padding={padding}>
            {children(value)}
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}
