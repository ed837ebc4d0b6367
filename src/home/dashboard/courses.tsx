/*
 * Draws the dashboard's courses in three stretches: the student's own, a section for each group of
 * plans, and those on sale. They share the same open and buy functions, which bind the current
 * page to openCourse and buyCourse. Own courses get no buy function, and by that CourseRow knows
 * how to draw them. A stretch without courses leaves out its heading too.
 */
import { useState } from 'react';
import { Button } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import type { PageRoute } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';
import { CourseDetailScreen, CoursesScreen } from '../../pages';
import { asText, type RecordMap } from '../../util/parse';
import { buyCourse } from '../../widgets/plans/buy_sheet';
import { PlanTiles } from '../../widgets/plans/plan_tiles';
import { planFamily, planName } from '../../widgets/plans/plan_titles';
import { CourseRow } from './course_row';
import type { Parts } from './parts';
import { Section } from './section';

/** How many of a student's own courses are there at once, and how many of those on sale. */
const FIRST = 2;

/** What the student learns in, and what else there is to learn in. */
export function Courses({ courses }: Pick<Parts, 'courses'>) {
  const page = usePage();
  // Concerns the student's own courses only, and never goes back to false while this is mounted.
  // Of five courses two are shown at first; after the press slice(0, undefined) gives all five and
  // the button disappears. Those on sale stay cut to two, with the rest behind the section's
  // onAll.
  const [all, setAll] = useState(false);
  // This must stay below the hooks: a return before them would change their number between renders
  // once the courses arrive, which React doesn't allow.
  if (!courses) return null;
  const { own, groups, sale } = courses;
  const open = (course: RecordMap) => openCourse(page, course);
  const buy = (course: RecordMap) => buyCourse(page, course);
  return (
    <>
      {own.length > 0 && (
        <Section title="আপনার কোর্স">
          {own.slice(0, all ? undefined : FIRST).map((course) => (
            <CourseRow key={course.id} course={course} onOpen={open} />
          ))}
          {own.length > FIRST && !all && (
            <Column align="center">
              <Button kind="text" fit onPress={() => setAll(true)}>
                সব কোর্স দেখুন
              </Button>
            </Column>
          )}
        </Section>
      )}
      {groups.map((group) => {
        // The heading is the family that planFamily finds in the title; where that comes out
        // empty, planName gives it from the same title.
        const title = asText(group.bundle.title);
        return (
          <Section key={group.bundle.id} title={planFamily(title) || planName(title)}>
            <PlanTiles group={group} keyPrefix="home-plan" onPick={open} buy={buy} />
          </Section>
        );
      })}
      {sale.length > 0 && (
        <Section title="আরও কোর্স" onAll={() => void page.push(<CoursesScreen />)}>
          {sale.slice(0, FIRST).map((course) => (
            <CourseRow key={course.id} course={course} onOpen={open} onBuy={buy} />
          ))}
        </Section>
      )}
    </>
  );
}

/** On its page the course may be bought. */
export const openCourse = (page: PageRoute, { id }: RecordMap): void =>
  void page.push(<CourseDetailScreen id={id} />);
