/*
 * Draws the road map page: an opening card, the rows of STEPS, then the cards of MENTORS. A press
 * on a step's button calls go with the step's leadsTo and action. That picks the matching element
 * from PAGES and pushes it on the page that usePage gives, with a check for a lock first where the
 * step leads to the subjects. The texts come from the road map data, and the screen keeps no state
 * of its own.
 */
import { Award, Compass } from 'lucide-react';
import type { ReactNode } from 'react';
import { Icon } from '../kit/look/icon';
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import {
  ArchiveScreen,
  CoursesScreen,
  ExamSectionsScreen,
  MistakesScreen,
  ProgressScreen,
  SubjectsScreen,
} from '../pages';
import { HiddenFeatures, openUnlessLocked } from '../widgets/hidden_features';
import { MentorCard } from './mentor_card';
import { type Destination, MENTORS, STEPS } from './road_map';
import { StepRow } from './step_row';

/**
 * The Record type makes the compiler ask for an entry for each Destination, so a new one can't be
 * left without a page. The elements are created once, when this module loads, but a screen's
 * component runs only when its element is rendered.
 */
const PAGES: Record<Destination, ReactNode> = {
  courses: <CoursesScreen />,
  progress: <ProgressScreen />,
  subjects: <SubjectsScreen />,
  archive: <ArchiveScreen scope={{}} />,
  exams: <ExamSectionsScreen />,
  mistakes: <MistakesScreen />,
};

/** Advice for who doesn't know where to begin: six steps, each with the way to where it is done. */
export function GuideScreen() {
  const page = usePage();
  // The lock is handed over as a function, so it needn't be read before the press. The third step,
  // for example, leads to 'subjects' and goes through openUnlessLocked with its button's text as
  // the name, while the first leads to 'courses' and opens at once.
  const go = (to: Destination, name: string) => {
    const open = () => void page.push(PAGES[to]);
    // Of the pages that the steps lead to, administrators can lock this one only.
    if (to !== 'subjects') open();
    else openUnlessLocked(name, () => HiddenFeatures.locked(to), open);
  };
  // Which row is the last follows from the length of STEPS: with six steps it is the one at index
  // 5. A step added at the end takes that over without a change here.
  return (
    <Page title="রোডম্যাপ">
      <ResponsiveCenter maxWidth={720} padding={16}>
        <Card background="gold-wash" border="gold-line" padding={14}>
          <Row gap={12} align="start">
            <Icon of={Compass} size={24} color="deep-gold" />
            <Text size={15} height={1.55} grow>
              "শুরু করব কীভাবে?" — এই ৬ ধাপ ধরে এগোলে ভুল পথে সময় নষ্ট হবে না। প্রতি ধাপ থেকে সরাসরি কাজে নেমে
              পড়ুন।
            </Text>
          </Row>
        </Card>
        <Column padding={[22, 0, 12, 0]}>
          <Text heading={2}>সঠিক পথ — ধাপে ধাপে</Text>
        </Column>
        {STEPS.map((step, at) => (
          <StepRow
            key={step.number}
            step={step}
            last={at === STEPS.length - 1}
            onGo={() => go(step.leadsTo, step.action)}
          />
        ))}
        <Column gap={4} padding={[26, 0, 12, 0]}>
          <Row gap={8}>
            <Icon of={Award} size={22} color="gold" />
            <Text heading={2}>যারা পেরিয়ে এসেছে</Text>
          </Row>
          <Text note>সফল পরীক্ষার্থীদের অভিজ্ঞতার আদলে পরামর্শ — এই পথেই রোডম্যাপ সাজানো।</Text>
        </Column>
        <Column gap={12}>
          {MENTORS.map((mentor) => (
            <MentorCard key={mentor.role} mentor={mentor} />
          ))}
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
