import type { ReactNode } from 'react';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { ListPage } from '../kit/page/list_page';
import type { Load } from '../kit/page/load';
import type { ExamScope } from '../widgets/exams/exam_scope';

interface Props<T> {
  title: string;
  of: Load<T>;
  actions?: ReactNode;
  embedded?: boolean;
  children: (value: T) => ReactNode;
}

/** A page of the catalogue: they all look alike. */
export const CataloguePage = <T,>(props: Props<T>) => <ListPage {...props} gap={20} />;

/** A page's title, with the name of its scope where that has one. */
export const titleOf = (what: string, { label }: ExamScope): string =>
  label ? `${what} — ${label}` : what;

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <Column gap={10}>
    <Text heading={2}>{title}</Text>
    {children}
  </Column>
);
