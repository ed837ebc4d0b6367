/*
 * Shows what waits for a teacher, either at the top level or inside one course, depending on
 * whether a courseId is given. What readQueue returns passes through Loaded to Waiting, which
 * draws courses if there is a list of them and exams if not. A course opens this queue's next
 * level, an exam opens its scripts. The profile is loaded apart from the queue, so a failure there
 * doesn't take the list away.
 */
import { Timer } from 'lucide-react';
import { CheckerApi } from '../../api/checker_calls';
import { Empty } from '../../kit/look/empty';
import { Icon } from '../../kit/look/icon';
import { Card, Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { Loaded, useLoad } from '../../kit/page/load';
import { rootNavigator } from '../../kit/page/navigator';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { Renewing } from '../../kit/page/renewing';
import { CheckerCourseScreen, CheckerEventScreen } from '../../pages';
import { asInt, asText, type JsonMap } from '../../util/parse';
import { count, type Queue, readQueue } from './queue';
import { CourseCard, EventCard } from './queue_cards';
import { TeacherGuideCard } from './teacher_guide_card';
import { TeacherProfileCard } from './teacher_profile_card';

interface Props {
  title: string;
  embedded?: boolean;
  /** Only the exams of this course; without one all that waits for the teacher. */
  courseId?: string;
}

/** The queue of scripts that wait to be checked. */
export function QueuePage({ title, embedded, courseId }: Props) {
  const queue = useLoad(() => readQueue(courseId), [courseId]);
  const isTop = courseId === undefined;
  // A hook has to run in each render, so the condition stands inside the load: within a course it
  // gives an empty map without a request.
  const profile = useLoad(async () => (isTop ? CheckerApi.checkerMe() : {}), [isTop]);
  // Within a course the second entry is false, which Promise.all takes as done, so the pull waits
  // for the queue alone. At the top it waits for both.
  const pull = () => Promise.all([queue.pull(), isTop && profile.reload()]);
  return (
    <Page
      title={title}
      embedded={embedded}
      onPull={queue.value && pull}
      head={<Renewing of={queue} />}
    >
      <Loaded of={queue} retry={false}>
        {(waiting) => (
          <ResponsiveCenter maxWidth={760} padding={16}>
            <Column gap={14}>
              {isTop ? (
                <>
                  <TeacherProfileCard of={profile} />
                  <TeacherGuideCard />
                </>
              ) : (
                <LastDay me={waiting.me} />
              )}
              <Waiting queue={waiting} isTop={isTop} />
            </Column>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

function LastDay({ me }: { me: JsonMap }) {
  // Decides only whether the average is shown: at 0, or when it is missing, that half of the
  // sentence is left out. The text itself prints avg_seconds as it came.
  const average = asInt(me.avg_seconds) ?? 0;
  return (
    <Card padding={[12, 14]}>
      <Row gap={10}>
        <Icon of={Timer} size={20} color="primary" />
        <Text grow>
          {`গত ২৪ ঘণ্টায় ${count(me.done_24h)} টি উত্তর দেখা হয়েছে`}
          {average > 0 && ` · গড়ে ${asText(me.avg_seconds)} সেকেন্ড`}
        </Text>
      </Row>
    </Card>
  );
}

function Waiting({ queue: { courses, events }, isTop }: { queue: Queue; isTop: boolean }) {
  const page = usePage();
  // Only a null list of courses falls back to the exams. An empty one counts as nothing waiting,
  // whatever events holds.
  if ((courses ?? events).length === 0) return <Nothing isTop={isTop} />;
  if (!courses) {
    return (
      <Cards gap={10}>
        {events.map((event, index) => {
          // An entry without a readable id still gets its card, and its screen gets 0.
          const id = asInt(event.event_id) ?? 0;
          const view = <CheckerEventScreen id={id} title={asText(event.title)} />;
          // Beside the sidebar a script would close, marks and all, when a tablet is turned.
          const mark = () => void rootNavigator.push(view);
          // biome-ignore lint/suspicious/noArrayIndexKey: an entry may lack its id
          return <EventCard key={index} event={event} onOpen={mark} />;
        })}
      </Cards>
    );
  }
  return (
    <>
      <Text note>কোর্স বেছে নিন — ভেতরে ঐ কোর্সের লিখিত পরীক্ষার খাতা</Text>
      <Cards gap={10}>
        {courses.map((course, index) => {
          // Exams without a course are asked for by this word.
          const id = asText(course.id) || 'none';
          // The screen needs some title, so an untitled course gets the general word there, while
          // its card shows the title as it is.
          const view = <CheckerCourseScreen course={id} title={asText(course.title) || 'কোর্স'} />;
          // biome-ignore lint/suspicious/noArrayIndexKey: an entry may lack its id
          return <CourseCard key={index} course={course} onOpen={() => void page.push(view)} />;
        })}
      </Cards>
    </>
  );
}

const Nothing = ({ isTop }: { isTop: boolean }) => (
  <Empty>
    {isTop
      ? 'এখন দেখার মতো কোনো লিখিত খাতা নেই। শিক্ষার্থীরা খাতা জমা দিলে এখানে কোর্স ধরে আসবে।'
      : 'এই কোর্সে এখন দেখার মতো কোনো খাতা নেই।'}
  </Empty>
);
