/*
 * Loads the courses, sorts them into three shelves and lists them in one column: package groups
 * first, then what is on sale, then the student's own. The sorting happens inside the load, so the
 * same loaded value feeds the list, the renewing mark in the head and the pull to refresh. Group
 * keys can be redeemed from the button in the title bar, whatever the list holds.
 */
import { BadgeCheck, BookOpen, KeyRound, type LucideIcon, Tag } from 'lucide-react';
import { useEffect } from 'react';
import { AppTrace } from '../../api/app_trace';
import { CourseApi } from '../../api/course_calls';
import type { Color } from '../../kit/look/box';
import { IconButton } from '../../kit/look/button';
import { Empty } from '../../kit/look/empty';
import { Icon } from '../../kit/look/icon';
import { ResponsiveCenter, Row } from '../../kit/look/layout';
import { Pill } from '../../kit/look/pill';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { Loaded, useLoad } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { Renewing } from '../../kit/page/renewing';
import { CourseBuyForm } from '../../pages';
import { bn } from '../../util/digits';
import { asRecords } from '../../util/parse';
import { shelvesOf } from '../../widgets/plans/plan_groups';
import { showRedeemSheet } from '../seats/redeem_dialog';
import { CourseCard } from './course_card';
import { PlanChooser } from './plan_chooser';

/** Every course there is: packages with their plans, what else is sold, and the student's own. */
export function CoursesScreen() {
  const page = usePage();
  // The arrow passes on what enter returns, so a function coming back from it is run by React as
  // the cleanup when the screen goes. Braces around the call would lose that.
  useEffect(() => AppTrace.enter('CoursesScreen'), []);
  // The empty dependency list ties the load to no value of this component. Shelves are made here
  // and not while drawing, so a plain render doesn't sort again.
  const courses = useLoad(async () => shelvesOf(asRecords(await CourseApi.courses())), []);
  // Fetches the buying form ahead of time, once per mount. Nothing on this screen waits for it, so
  // a failure is swallowed here instead of surfacing as an unhandled rejection.
  useEffect(() => {
    CourseBuyForm.preload().catch(() => {});
  }, []);
  // The empty notice needs all three shelves to be bare. Otherwise each header appears only with
  // its own shelf, and the heading of the student's courses depends on the one before: with 0 on
  // sale and 3 owned it is the plain word for courses, while with 2 on sale it says that these are
  // the student's.
  return (
    <Page
      title="কোর্স"
      actions={
        <IconButton
          icon={<KeyRound size={22} />}
          label="গ্রুপের কী দিন"
          onPress={() => showRedeemSheet(page)}
        />
      }
      head={<Renewing of={courses} />}
      onPull={courses.pull}
      fill
    >
      <Loaded of={courses} retry={false}>
        {({ groups, sale, own }) =>
          groups.length + sale.length + own.length === 0 ? (
            <Empty icon={<BookOpen size={36} />}>এখনো কোনো কোর্স নেই</Empty>
          ) : (
            <ResponsiveCenter maxWidth={760} padding={16}>
              <Cards gap={14}>
                {groups.map((group) => (
                  <PlanChooser key={group.bundle.id} group={group} />
                ))}
                {sale.length > 0 && (
                  <ListHeader
                    icon={Tag}
                    label="ভর্তি চলছে — কোর্স কিনুন"
                    count={sale.length}
                    color="orange"
                  />
                )}
                {sale.map((course) => (
                  <CourseCard key={course.id} course={course} />
                ))}
                {own.length > 0 && (
                  <ListHeader
                    icon={BadgeCheck}
                    label={sale.length > 0 ? 'আপনার কোর্স' : 'কোর্স'}
                    count={own.length}
                    color="teal"
                  />
                )}
                {own.map((course) => (
                  <CourseCard key={course.id} course={course} />
                ))}
              </Cards>
            </ResponsiveCenter>
          )
        }
      </Loaded>
    </Page>
  );
}

// The screen takes no props, so there is nothing to keep for coming back to it and nothing to read
// back: both give an empty object.
CoursesScreen.resumeAs = () => ({});
CoursesScreen.resumeFrom = () => ({});

const ListHeader = (props: { icon: LucideIcon; label: string; count: number; color: Color }) => (
  <Row gap={8} margin={[10, 0, 0, 0]}>
    <Icon of={props.icon} size={20} color={props.color} />
    <Text color={props.color} lines={1} heading={2}>
      {props.label}
    </Text>
    <Pill color={props.color}>{bn(props.count)}</Pill>
  </Row>
);
