import { BookOpen } from 'lucide-react';
import type { ReactNode } from 'react';
import { ExamApi } from '../api/exam_calls';
import { Card } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Empty, useLoad } from '../kit/page/load';
import { HtmlBody } from '../question_text/html_body';
import type { SavedArgs } from '../trail/resumable';
import { asList, asMap, asText, type JsonMap } from '../util/parse';
import { ExamScope } from '../widgets/exam_scope';
import { SyllabusParts } from '../widgets/syllabus_parts';
import { CataloguePage, Section, titleOf } from './catalogue_page';

interface Props {
  /** The exam whose syllabus it is; without one, that of every course of the scope. */
  event?: number | null;
  scope: ExamScope;
}

interface Syllabus {
  title: string;
  /** The document above the parts. */
  document?: ReactNode;
  parts: JsonMap[];
  /** What is said below them. */
  note?: ReactNode;
}

/** What an exam, or each course of a scope, asks. */
export function SyllabusScreen({ event = null, scope }: Props) {
  const syllabi = useLoad(async () => {
    const all =
      event === null
        ? (await ExamApi.syllabusCourses(scope)).map((course) => ofCourse(asMap(course)))
        : [ofExam(await ExamApi.examEvent(event))];
    return all.filter(({ document, parts, note }) => document || parts.length > 0 || note);
  }, [event, scope]);
  return (
    <CataloguePage title={titleOf('সিলেবাস', scope)} of={syllabi}>
      {(list) =>
        list.length > 0 ? (
          list.map(({ title, document, parts, note }, at) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a syllabus is known by its place
            <Section key={at} title={title}>
              {document}
              <SyllabusParts parts={parts} open={event !== null} />
              {note}
            </Section>
          ))
        ) : (
          <Empty icon={<BookOpen size={36} />}>সিলেবাস এখনো দেওয়া হয়নি</Empty>
        )
      }
    </CataloguePage>
  );
}

SyllabusScreen.resumeAs = ({ event, scope }: Props) => ({ event, scope: ExamScope.toJson(scope) });
SyllabusScreen.resumeFrom = (saved: SavedArgs): Props => ({
  event: saved.int('event', null),
  scope: ExamScope.fromJson(saved.value('scope')),
});

const ofExam = ({ title, syllabus_parts, syllabus }: JsonMap): Syllabus => ({
  title: asText(title),
  parts: asList(syllabus_parts).map(asMap),
  note: written(syllabus),
});

/** A document that is a PDF or a picture is shown once the courses have their pages. */
function ofCourse({ title, parts, doc }: JsonMap): Syllabus {
  const { html, text } = asMap(doc);
  const pasted = asText(html).trim() && (
    <Card>
      <HtmlBody html={asText(html)} fontSize={14.5} />
    </Card>
  );
  return {
    title: asText(title),
    document: pasted || written(text),
    parts: asList(parts).map(asMap),
  };
}

const written = (text: unknown) =>
  asText(text).trim() && (
    <Card>
      <Text height={1.65}>{asText(text).trim()}</Text>
    </Card>
  );
