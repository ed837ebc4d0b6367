/*
 * Lays out the page of a combined package, from the title down to its member courses. While it is
 * locked, the page tells the saving and shows either the buy card or a note that the package is
 * not for this person. Once it is unlocked these go and the list gets another heading, but the
 * members stay. An owned package with exams or files of its own does not come here; it is shown as
 * a course.
 */
import { Info } from 'lucide-react';
import { Icon } from '../../kit/look/icon';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { asFlag, asInt, asRecords } from '../../util/parse';
import { featureLines } from '../../widgets/plans/feature_lines';
import { FeatureList } from '../../widgets/plans/feature_list';
import { bundleIncludesLabel } from '../../widgets/plans/plan_titles';
import { BuyCard } from './buy_card';
import { type CourseDetail, savingLine } from './course_detail';
import { GroupCard } from './group_card';
import { PackageMemberCard } from './package_cards';
import { PageTitle } from './page_title';
import { SectionTitle } from './section_title';
import { useCourseActions } from './use_course_actions';

/** A combined package: what it saves, and the courses in it. */
export function PackageView({ detail }: { detail: CourseDetail }) {
  const { course, unlocked, seatCount } = detail;
  const { buy, redeem, openCourse } = useCourseActions(detail);
  // Once the package is owned there is no saving left to advertise. Before that, a price of 900
  // against 1200 for the parts tells of 300 saved, while 1200 against 1200 gives an empty text and
  // no line.
  const saving = unlocked ? '' : savingLine(course);
  const features = featureLines(course.description);
  // A closed package replaces the buy card as a whole, so the key entry goes along with the
  // purchase. The members below can still be pressed, which is where the note sends the person to
  // buy the remaining course.
  return (
    <Cards gap={18}>
      <PageTitle
        detail={detail}
        line={bundleIncludesLabel(course)}
        comparePrice={asInt(course.compare_price)}
      />
      {saving && (
        <Text weight={700} height={1.5} color="teal">
          {saving}
        </Text>
      )}
      {features.length > 0 && <FeatureList lines={features} fontSize={13.5} />}
      {!unlocked &&
        (asFlag(course.bundle_closed) ? (
          <Closed />
        ) : (
          <BuyCard
            course={course}
            note="প্যাকেজটি কিনলে নিচের সব কোর্স একসাথে খুলে যাবে।"
            onBuy={buy}
            onRedeem={redeem}
          />
        ))}
      {seatCount > 1 && <GroupCard courseId={course.id} seatCount={seatCount} />}
      <Column gap={10}>
        <SectionTitle>{unlocked ? 'আপনার কোর্সগুলো' : 'এই প্যাকেজে যা আছে'}</SectionTitle>
        {asRecords(course.includes).map((member) => (
          <PackageMemberCard
            key={member.id}
            course={member}
            packageUnlocked={unlocked}
            onTap={() => openCourse(member.id)}
          />
        ))}
      </Column>
    </Cards>
  );
}

/** Who has one of its courses would pay for it twice. */
const Closed = () => (
  <Row
    gap={12}
    align="start"
    padding={[12, 14]}
    background="gold-wash"
    border="gold-line"
    radius={12}
    data-key="bundle-closed"
  >
    <Icon of={Info} size={20} color="deep-gold" />
    <Text size={14} height={1.6} grow>
      এই প্যাকেজের একটা কোর্স আপনি আগেই কিনেছেন — তাই কম্বাইন্ড প্যাকেজ আপনার জন্য নয়। বাকি কোর্সটি নিচে থেকে আলাদা
      কিনুন।
    </Text>
  </Row>
);
