/*
 * Loads one list of syllabi from either of two sources and draws it: the single exam named by
 * `event`, or the courses of a scope. What has nothing to tell is filtered out during the load, so
 * both cases end in the same notice when the list is empty. The `event` that chose the source also
 * chooses how an entry is drawn.
 */
import { BookOpen } from 'lucide-react';
import { ExamApi } from '../api/exam_calls';
import { Empty } from '../kit/look/empty';
import { Card } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { useLoad } from '../kit/page/load';
import type { SavedArgs } from '../resume/resumable';
import { asList, asMap, asText, type JsonMap } from '../util/parse';
import { ExamScope } from '../widgets/exams/exam_scope';
import { CourseSyllabusCard, hasSyllabus } from '../widgets/syllabus/course_syllabus_card';
import { SyllabusParts } from '../widgets/syllabus/syllabus_parts';
import { CataloguePage, Section, titleOf } from './catalogue_page';

interface Props {
  /** The exam whose syllabus it is; without one, that of every course of the scope. */
  event?: number | null;
  /**
   * With an event it picks no syllabus, but still goes into the title.
   */
  scope: ExamScope;
}

/** What an exam, or each course of a scope, asks. */
export function SyllabusScreen({ event = null, scope }: Props) {
  // A missing event has become null by the default above, so the strict comparison covers both. An
  // exam without parts and with a text of blanks gives an empty list here, not a failed load.
  const syllabi = useLoad<JsonMap[]>(
    async () =>
      event === null
        ? (await ExamApi.syllabusCourses(scope)).map(asMap).filter(hasSyllabus)
        : [await ExamApi.examEvent(event)].filter(isTold),
    [event, scope],
    { again: 'never' },
  );
  return (
    <CataloguePage title={titleOf('সিলেবাস', scope)} of={syllabi}>
      {(list) =>
        list.length > 0 ? (
          list.map((about, at) =>
            event === null ? (
              // biome-ignore lint/suspicious/noArrayIndexKey: a syllabus is known by its place
              <CourseSyllabusCard key={at} course={about} showHeading />
            ) : (
              <OfExam key={event} exam={about} />
            ),
          )
        ) : (
          <Empty icon={<BookOpen size={36} />}>সিলেবাস এখনো দেওয়া হয়নি</Empty>
        )
      }
    </CataloguePage>
  );
}

// The component's default does not apply to these props, so `event` can be undefined here;
// resumeFrom names null as its fallback.
SyllabusScreen.resumeAs = ({ event, scope }: Props) => ({ event, scope: ExamScope.toJson(scope) });
SyllabusScreen.resumeFrom = (saved: SavedArgs): Props => ({
  event: saved.int('event', null),
  scope: ExamScope.fromJson(saved.value('scope')),
});

const isTold = ({ syllabus_parts, syllabus }: JsonMap) =>
  asList(syllabus_parts).length > 0 || asText(syllabus).trim() !== '';

function OfExam({ exam }: { exam: JsonMap }) {
  const note = asText(exam.syllabus).trim();
  return (
    <Section title={asText(exam.title)}>
      <SyllabusParts parts={asList(exam.syllabus_parts).map(asMap)} open />
      {note && (
        <Card>
          <Text height={1.65}>{note}</Text>
        </Card>
      )}
    </Section>
  );
}
