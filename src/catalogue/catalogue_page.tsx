import type { ReactNode } from 'react';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { type Load, Loaded } from '../kit/page/load';
import { Page } from '../kit/page/page';
import type { ExamScope } from '../widgets/exam_scope';

interface Props<T> {
  title: string;
  of: Load<T>;
  actions?: ReactNode;
  embedded?: boolean;
  /** `reload` asks again, and leaves the content in sight meanwhile. */
  children: (value: T, reload: () => unknown) => ReactNode;
}

/** A page of the catalogue: they all load, fail and are pulled down alike. */
export function CataloguePage<T>({ of, children, ...props }: Props<T>) {
  return (
    <Page {...props} onPull={of.pull} fill>
      <Loaded of={of}>
        {(value) => (
          <ResponsiveCenter maxWidth={760} padding={16}>
            <Cards gap={20}>{children(value, of.reload)}</Cards>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

/** With the name of the scope, where it has one. */
export const titleOf = (what: string, { label }: ExamScope): string =>
  label ? `${what} — ${label}` : what;

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Column gap={10}>
    <Text size={17} weight={700} heading={2}>
      {title}
    </Text>
    {children}
  </Column>
);
