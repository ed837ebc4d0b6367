import { type LucideIcon, PenLine } from 'lucide-react';
import type { ReactNode } from 'react';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { ExamResultScreen, GuestResultScreen } from '../pages';
import type { GuestExam } from './guest_exam';

/** The page that takes the exam's place once the paper has arrived. */
export const resultPage = (examEventId: number, guest: GuestExam | null): ReactNode =>
  guest ? (
    <GuestResultScreen examEventId={examEventId} mobile={guest.mobile} />
  ) : (
    <ExamResultScreen examEventId={examEventId} />
  );

/** Its code comes while the student answers: the line may be gone when the time is over. */
export const fetchResultPage = (guest: GuestExam | null): Promise<unknown> =>
  (guest ? GuestResultScreen : ExamResultScreen).preload().catch(() => {});

/** The page that takes the exam's place where it is a written one. */
export const writtenPage = (_examEventId: number): ReactNode => (
  <Notice icon={PenLine} title="এটি লিখিত পরীক্ষা">
    লিখিত পরীক্ষা এই সংস্করণে এখনো দেওয়া যায় না।
  </Notice>
);

function Notice(props: { icon: LucideIcon; title: string; children: string }) {
  const page = usePage();
  return (
    <Page fill>
      <Column grow align="center" justify="center" gap={12} padding={24}>
        <Icon of={props.icon} size={48} color="primary" />
        <Text size={20} weight={600} align="center" heading={1}>
          {props.title}
        </Text>
        <Text color="muted" align="center">
          {props.children}
        </Text>
        <Button fit onPress={() => page.close()}>
          ফিরে যান
        </Button>
      </Column>
    </Page>
  );
}
