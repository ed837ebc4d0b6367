/*
 * Shows the written exams that one backend call returns, and opens the one that is tapped. The
 * loaded rows go either to a notice for an empty list or to one card each. A card with a locked
 * reason can only be read, while the others pass their id and title on to the exam page. Both
 * kinds print the same facts.
 */
import { CircleAlert, Lock, NotebookPen } from 'lucide-react';
import { useEffect } from 'react';
import { AppTrace } from '../api/app_trace';
import { WrittenApi } from '../api/written_calls';
import { Empty } from '../kit/look/empty';
import { Icon } from '../kit/look/icon';
import { Card, Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { CardTitle, PressableCard } from '../kit/look/pressable_card';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { asFlag, asMap, asNum, asRecords, asText, type JsonMap } from '../util/parse';
import { openWrittenExam } from '../widgets/exams/open_written_exam';
import { StatusChip } from './status_chip';
import { deadlineOf } from './written_record';

interface Props {
  embedded?: boolean;
}

/** Every written exam that the student may see, and how far the own script has come. */
export function WrittenExamListScreen({ embedded = false }: Props) {
  const exams = useLoad(async () => asRecords(await WrittenApi.writtenExams()), []);
  useEffect(() => AppTrace.enter('WrittenExamListScreen'), []);
  // An exam with an empty title still opens under a general name, as `||` passes over the empty
  // text too.
  const open = (id: number, title: string) => openWrittenExam(id, title || 'লিখিত পরীক্ষা');
  return (
    <Page title="লিখিত পরীক্ষা" embedded={embedded} onPull={exams.pull}>
      <Loaded of={exams} icon={<CircleAlert size={40} />}>
        {(rows) =>
          rows.length === 0 ? (
            <NoExams />
          ) : (
            <ResponsiveCenter maxWidth={760} padding={16}>
              <Cards gap={10}>
                {rows.map((exam) => (
                  <ExamCard
                    key={exam.id}
                    exam={exam}
                    onOpen={() => open(exam.id, asText(exam.title))}
                  />
                ))}
              </Cards>
            </ResponsiveCenter>
          )
        }
      </Loaded>
    </Page>
  );
}

// A list embedded in another page gives null, and one that stands alone gives an empty set of
// arguments, from which `resumeFrom` builds props with `embedded` at its default, false.
WrittenExamListScreen.resumeAs = ({ embedded }: Props) => (embedded ? null : {});
WrittenExamListScreen.resumeFrom = (): Props => ({});

const NoExams = () => (
  <Empty icon={<NotebookPen size={40} />} title="এখন কোনো লিখিত পরীক্ষা নেই">
    নতুন লিখিত পরীক্ষা এলে এখানে দেখতে পাবেন।
  </Empty>
);

function ExamCard({ exam, onOpen }: { exam: JsonMap; onOpen: () => unknown }) {
  // Whatever isn't null locks the card, even an empty reason. This card is never handed `onOpen`,
  // so a locked exam can't be opened from here.
  if (exam.locked_reason != null) {
    return (
      <Card gap={6} padding={14}>
        <ExamFacts exam={exam} />
        <Row gap={6} align="start">
          <Icon of={Lock} size={18} color="error" />
          <Text size={14} color="error" grow>
            {asText(exam.locked_reason)}
          </Text>
        </Row>
      </Card>
    );
  }
  // A closed exam with status DRAFT gets the note, but the same draft in an open exam doesn't, nor
  // does a closed one with a status outside these three. The card can be pressed in either case.
  const wasMissed = asFlag(exam.closed) && [null, 'DRAFT', 'RETURNED'].includes(status(exam));
  return (
    <PressableCard onPress={onOpen} background="surface" border="hairline" radius={14} padding={14}>
      <Column gap={6}>
        <ExamFacts exam={exam} />
        {wasMissed && <Text note>সময় শেষ — প্রশ্ন দেখতে পারবেন, খাতা আর জমা দেওয়া যাবে না।</Text>}
      </Column>
    </PressableCard>
  );
}

/**
 * Turns a missing status into null as well: `includes` tells undefined from null, so without this
 * an exam that was never begun would not count as missed.
 */
const status = (exam: JsonMap) => (exam.status == null ? null : asText(exam.status));

function ExamFacts({ exam }: { exam: JsonMap }) {
  const marks = asMap(exam.marks);
  // A duration of 0, or none, leaves `false` here, which the filter drops before joining, so no
  // stray dot is left between the other two.
  const facts = [
    `পূর্ণমান ${asText(exam.total_marks) || 0}`,
    (asNum(exam.duration_mins) ?? 0) > 0 && `সময় ${asText(exam.duration_mins)} মিনিট`,
    `খাতা জমার শেষ সময়: ${deadlineOf(exam)}`,
  ];
  // The marks are tested against null and not for truth, so that an awarded 0 is shown too.
  return (
    <>
      <Row gap={10} align="start">
        <Text grow heading={2}>
          <CardTitle>{asText(exam.title)}</CardTitle>
        </Text>
        <StatusChip status={exam.status} published={asFlag(exam.published)} />
      </Row>
      <Text note>{facts.filter(Boolean).join(' · ')}</Text>
      {marks.awarded_marks != null && (
        <Text weight={700} color="primary">
          {`প্রাপ্ত নম্বর: ${asText(marks.awarded_marks)} / ${asText(marks.total_marks)}`}
        </Text>
      )}
    </>
  );
}
