import type { ReactNode } from 'react';
import { asInt, asRecords, type JsonMap } from '../util/parse';
import type { ExamScope } from '../widgets/exams/exam_scope';
import { Section } from './catalogue_page';
import { LiveExams } from './live_exams';
import { ScopeTools } from './scope_tools';

interface Props {
  /** The reply for this scope. */
  hub: JsonMap;
  scope: ExamScope;
  /** More ways on. */
  children?: ReactNode;
}

/** The exams of a scope that can be taken soon, and the ways to all else about its exams. */
export function ExamHub({ hub, scope, children }: Props) {
  return (
    <>
      <LiveExams running={asRecords(hub.running)} upcoming={asRecords(hub.upcoming)} />
      <Section title="আরও দেখুন">
        <ScopeTools scope={scope} archived={asInt(hub.archive_count)}>
          {children}
        </ScopeTools>
      </Section>
    </>
  );
}
