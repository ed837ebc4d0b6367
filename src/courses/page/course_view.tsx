/*
 * Lays out the page of a course from its loaded detail. While the course is locked, it adds the
 * buy card and the packages that hold the course; once unlocked, both go. Running exams stand
 * above the folders and upcoming ones below, drawn by the same component with the same purchase
 * props.
 */
import { CalendarDays, Podcast } from 'lucide-react';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { bn } from '../../util/digits';
import { asInt, asRecords, asText } from '../../util/parse';
import { BuyCard } from './buy_card';
import type { CourseDetail } from './course_detail';
import { CourseTools } from './course_tools';
import { Exams } from './exams';
import { GroupCard } from './group_card';
import { LiveBanner } from './live_banner';
import { PackageOfferCard } from './package_cards';
import { PageTitle } from './page_title';
import { useCourseActions } from './use_course_actions';

/** A course with its exams and all that it keeps. */
export function CourseView({ detail }: { detail: CourseDetail }) {
  const { course, unlocked, running, upcoming, price, seatCount } = detail;
  const { buy, redeem, openCourse } = useCourseActions(detail);
  // Trimmed so that a description of nothing but spaces counts as empty and leaves no blank
  // paragraph.
  const description = asText(course.description).trim();
  // The wrapper calls buy without arguments, so a value from the press cannot pass for a seat
  // count.
  const exams = { unlocked, price, onBuy: () => buy() };
  // The group card needs at least two seats. With no upcoming exam, upcoming[0] is undefined,
  // which the banner takes as having no next one.
  return (
    <Cards gap={18}>
      <PageTitle detail={detail} line={`${bn(asInt(course.exam_count) ?? 0)}টি পরীক্ষা`} />
      {description && (
        <Text color="muted" height={1.6}>
          {description}
        </Text>
      )}
      {!unlocked && <BuyCard course={course} onBuy={buy} onRedeem={redeem} />}
      {!unlocked &&
        asRecords(course.bundle_offers).map((offer) => (
          <PackageOfferCard key={offer.id} offer={offer} onTap={() => openCourse(offer.id)} />
        ))}
      {seatCount > 1 && <GroupCard courseId={course.id} seatCount={seatCount} />}
      <LiveBanner liveCount={running.length} next={upcoming[0]} />
      <Exams
        {...exams}
        exams={running}
        icon={Podcast}
        color="teal"
        title="চলমান পরীক্ষা"
        moreTitle="আরও চলমান পরীক্ষা"
        moreKey="more-running"
      />
      <CourseTools detail={detail} />
      <Exams
        {...exams}
        exams={upcoming}
        icon={CalendarDays}
        color="brand"
        title="আসন্ন পরীক্ষা"
        moreTitle="আরও আসন্ন পরীক্ষা"
        moreKey="more-upcoming"
      />
    </Cards>
  );
}
