/*
 * Shows one student's paper with its violations and answers, and lets an administrator cancel it
 * or take that back. One reply feeds the head, the violations and the answer cards. Both decisions
 * go through `decide`, where the presence of a reason tells them apart; cancelling asks for one in
 * a dialog first, giving back needs none.
 */
import { ShieldX } from 'lucide-react';
import { ExamResultsDeskApi } from '../../../api/desks/exam_results_calls';
import { showSnack } from '../../../kit/layers/messenger';
import { Icon } from '../../../kit/look/icon';
import { ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Tinted } from '../../../kit/look/tinted';
import { Cards } from '../../../kit/page/crash_card';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import type { SavedArgs } from '../../../resume/resumable';
import { asFlag, asList, asMap, asText, type JsonMap } from '../../../util/parse';
import { useAsShown } from '../../shared/decisions/use_as_shown';
import { AnswerCard } from './answer_card';
import { CancelDialog } from './cancel_dialog';
import { PaperHead } from './paper_head';

interface Props {
  /** The exam's id. */
  event: number;
  /**
   * The attempt's id, which together with `event` names the paper in the requests.
   */
  attempt: number;
  /**
   * Comes from the caller, so the title stands before the paper has been loaded.
   */
  name: string;
}

/** What a student answered and how fast, and whether the paper counts. */
export function AttemptAnswerScreen({ event, attempt, name }: Props) {
  const page = usePage();
  const read = () => ExamResultsDeskApi.adminAttemptAnswers(event, attempt);
  const paper = useLoad(read, [event, attempt]);
  const shown = useAsShown({
    name: 'paper',
    of: paper,
    // There is one student to a paper, so the list has a single row, and the attempt's id can
    // serve as its id without a look at the row.
    rows: (reply) => [asMap(reply.student)],
    idOf: () => attempt,
    facts: ({ name, mobile, score, total_marks, cancelled, cancelled_reason }) => [
      [name, mobile, score, total_marks, cancelled, cancelled_reason].map(asText),
    ],
  });
  /** Cancels the paper for this reason; without one the cancellation is taken back. */
  const decide = (student: JsonMap, reason?: string) =>
    shown.decide(
      student,
      () => ExamResultsDeskApi.adminCancelAttempt(event, attempt, reason !== undefined, reason),
      (now) => asFlag(now?.cancelled) === (reason !== undefined),
    );
  // The dialog collects the reason and hands it to `decide`, which takes any reason other than
  // undefined as a cancellation. The message appears just when the dialog gives back something
  // truthy, so one that ends without such a result says nothing.
  const cancel = async (student: JsonMap) => {
    const done = await page.dialog(() => (
      <CancelDialog attemptId={attempt} onCancel={(reason) => decide(student, reason)} />
    ));
    if (done) showSnack('খাতা বাতিল হলো');
  };
  // Calling `decide` without a reason sends `false`, and the decision has taken hold when the
  // student is no longer marked as cancelled.
  const giveBack = (student: JsonMap) =>
    page.attempt(async () => {
      // The page may have been left while the request ran, so `page.shown` is asked after the wait
      // and not before it.
      if ((await decide(student)) && page.shown) showSnack('বাতিল প্রত্যাহার হলো');
    });
  // The head and the cards read the same reply, and the violations stand before the answers.
  return (
    <Page dark fill title={`উত্তরপত্র — ${name}`} head={<Renewing of={paper} />}>
      <Loaded of={paper}>
        {(reply) => (
          <ResponsiveCenter maxWidth={820} padding={16}>
            <Cards gap={10}>
              <PaperHead
                student={asMap(reply.student)}
                word={shown.word(asMap(reply.student))}
                onCancel={cancel}
                onGiveBack={giveBack}
              />
              {asList(reply.violations).map((violation, at) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: a violation is nothing but its place
                <Violation key={`violation-${at}`} violation={asMap(violation)} />
              ))}
              {asList(reply.items).map((answer, at) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: questions stay in their places
                <AnswerCard key={at} answer={asMap(answer)} />
              ))}
            </Cards>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

// All three values are needed to open the paper again, and `resumeFrom` must read them under these
// same keys. For the name alone a fallback is given.
AttemptAnswerScreen.resumeAs = ({ event, attempt, name }: Props) => ({ event, attempt, name });
AttemptAnswerScreen.resumeFrom = (saved: SavedArgs): Props => ({
  event: saved.int('event'),
  attempt: saved.int('attempt'),
  name: saved.text('name', ''),
});

/**
 * Parts that are missing fall out of the line together with their separator. The question's number
 * is compared with null and not tested for truth, so that a question with index 0 is still named.
 */
const Violation = ({ violation }: { violation: JsonMap }) => (
  <Tinted
    tone="error"
    icon={<Icon of={ShieldX} size={20} color="error" />}
    headline={asText(violation.kind_label)}
  >
    <Text size={14}>
      {[
        asText(violation.occurred_label),
        violation.question_index != null && `প্রশ্ন ${asText(violation.question_index)}`,
        asText(violation.action_label),
      ]
        .filter(Boolean)
        .join(' • ')}
    </Text>
  </Tinted>
);
