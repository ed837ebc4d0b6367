/*
 * Shows a notice above a course that belongs to a package, seen from either side. `planSources`
 * and `planMembers` find the related courses in the full list, and their result alone picks the
 * banner: a part points to the courses it comes from, with buttons to open them, and a package
 * says which buyers get which exams. Nothing is loaded or stored here.
 */
import { GitFork, Layers } from 'lucide-react';
import { Button } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asText, type RecordMap } from '../../../util/parse';
import { CourseManageScreen } from '../../pages';
import { planPartLabel, planPartOf } from '../record/course_record';
import { planMembers, planSources } from './plan_family';

/** Tells whoever opens a package, or a course that sells a part of one, where exams and files belong. */
export function PlanBanner({ course, all }: { course: RecordMap; all: readonly RecordMap[] }) {
  // Sources are looked at first, so a course that had both sources and members would get the
  // banner for parts.
  const sources = planSources(course, all);
  if (sources.length > 0) return <PartBanner course={course} sources={sources} />;
  const members = planMembers(course, all);
  // Comparing with 0 matters: a course without relations yields `false`, which React draws as
  // nothing, whereas a bare length of 0 would appear as a digit.
  return members.length > 0 && <PackageBanner members={members} />;
}

/**
 * Two courses A and B give “A”, “B”; an empty list gives an empty string, which `PackageBanner`
 * relies on.
 */
const titlesOf = (courses: readonly RecordMap[]) =>
  courses.map(({ title }) => `“${asText(title)}”`).join(', ');

/**
 * There can be several sources, and each gets a button. Only then do the buttons carry titles;
 * with a single source the short label is clear enough.
 */
function PartBanner({ course, sources }: { course: RecordMap; sources: RecordMap[] }) {
  const page = usePage();
  const part = planPartOf(course);
  // Anything other than `WRITTEN`, a missing part included, is worded as MCQ.
  const exams = part === 'WRITTEN' ? 'লিখিত (আর MCQ + লিখিত)' : 'MCQ';
  return (
    <Column
      gap={10}
      padding={12}
      radius={12}
      background="gold-wash"
      border="gold-line"
      data-key="plan-part-banner"
    >
      <Row gap={10} align="start">
        <Icon of={GitFork} size={20} color="marked" />
        <Text size={13.5} height={1.65} color="marked" grow>
          {`এটা ${titlesOf(sources)}-এর ${planPartLabel(part)} অংশ — এখানে আলাদা পরীক্ষা, PDF বা শিক্ষক দেবেন না (এখানে পরীক্ষা দিলেও সেটা নিজে থেকে মূল কোর্সে চলে যায়)। মূল কোর্সে দেওয়া ${exams} পরীক্ষা আর এই প্ল্যানের PDF ফোল্ডার এই কোর্সের ক্রেতারা নিজে থেকেই পাবেন।`}
        </Text>
      </Row>
      <Row gap={8} wrap>
        {sources.map(({ id, title }) => (
          <Button
            key={id}
            kind="outlined"
            small
            fit
            data-key={`open-plan-source-${id}`}
            onPress={() => void page.push(<CourseManageScreen id={id} />)}
          >
            {sources.length > 1 ? `মূল কোর্স খুলুন — ${asText(title)}` : 'মূল কোর্স খুলুন'}
          </Button>
        ))}
      </Row>
    </Column>
  );
}

function PackageBanner({ members }: { members: RecordMap[] }) {
  // Joins the titles of the members that sell the given part, or gives an empty string where there
  // are none.
  const of = (part: string) => titlesOf(members.filter((member) => planPartOf(member) === part));
  const [mcq, written] = [of('MCQ'), of('WRITTEN')];
  // The first and last sentences are always there, the middle two only if a member sells that
  // part. With one MCQ course and no written one, three sentences remain after the filter.
  const text = [
    'সব পরীক্ষা, PDF আর শিক্ষক এখানেই দিন — একবার দিলেই সবাই পান; মেধাতালিকা দুটো: MCQ আর লিখিত।',
    mcq && `MCQ পরীক্ষা ${mcq} কেনা শিক্ষার্থীরাও পাবেন।`,
    written && `লিখিত (আর MCQ + লিখিত) পরীক্ষা ${written} কেনা শিক্ষার্থীরাও পাবেন।`,
    'PDF ফোল্ডারে বেছে দিন কোন প্ল্যানের শিক্ষার্থী দেখবেন।',
  ];
  return (
    <Row
      gap={10}
      align="start"
      padding={12}
      radius={12}
      background="teal-wash"
      border="teal"
      data-key="plan-source-banner"
    >
      <Icon of={Layers} size={20} color="deep-teal" />
      <Text size={13.5} height={1.65} color="deep-teal" grow>
        {text.filter(Boolean).join(' ')}
      </Text>
    </Row>
  );
}
