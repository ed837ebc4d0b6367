/*
 * Lists the questions that have drawn feedback, narrowed by a filter that the backend applies.
 * From each card the administrator can open the editor, which may lead on to marking papers again,
 * or a sheet with all complaints. Both paths work through the same queue host, which tells after a
 * wait whether this view is still shown.
 */
import { useState } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Empty } from '../../../kit/look/empty';
import { useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import {
  asFlag,
  asList,
  asMap,
  asRecords,
  type JsonMap,
  type RecordMap,
} from '../../../util/parse';
import { useQueueHost } from '../queue_host';
import { QueuePage } from '../queue_page';
import { ComplaintsSheet } from './complaints_sheet';
import { FeedbackCard } from './feedback_card';
import { openQuestionFix } from './question_fix';

const FILTERS = [
  { value: '', label: 'সব' },
  { value: 'reported', label: 'শুধু লেখা নালিশ' },
  { value: 'disliked', label: 'শুধু 👎' },
];

/** Questions that students complain about or vote on, each with what they say. */
export function QuestionFeedbackView() {
  const host = useQueueHost();
  const [only, setOnly] = useState('');
  const feedback = useLoad(() => ReportsDeskApi.adminQuestionFeedback(only), [only]);

  // Asks the backend again with the present filter instead of reusing the loaded rows, and leaves
  // out deleted questions, which cannot be edited. The editor's reader gets this function.
  const listed = async () => {
    const { data } = await ReportsDeskApi.adminQuestionFeedback(only);
    return questionsIn(data).filter(({ exists }) => asFlag(exists));
  };

  // Fetches the complaints before it opens the sheet, so a failed request leaves the administrator
  // in the queue and not in front of an empty sheet.
  const showReports = async (questionId: number) => {
    const { page, isShown } = host;
    const ask = () => ReportsDeskApi.adminQuestionReports(questionId);
    let first: JsonMap | null = null;
    const isThere = await page.attempt(async () => {
      first = await ask();
    });
    // The view may have been left during the request, and the sheet must not open over something
    // else.
    if (!isThere || !isShown()) return;
    // The first list is loaded already; after a change it is loaded anew.
    const load = async () => {
      const reply = first ?? (await ask());
      // Hands the first reply out once only. If it were kept, every later load would return it
      // again and a settled complaint would go on showing its old status.
      first = null;
      return reply;
    };
    void page.sheet(() => <ComplaintsSheet questionId={questionId} load={load} />, {
      heights: { least: 0.4, first: 0.7, most: 0.95 },
      label: `প্রশ্ন #${questionId}`,
    });
  };

  return (
    <QueuePage
      of={feedback}
      counted="টি প্রশ্নে মতামত এসেছে"
      filters={FILTERS}
      filter={only}
      setFilter={setOnly}
    >
      {({ data }) => {
        const questions = questionsIn(data);
        if (questions.length === 0) return <Empty>কোনো নালিশ নেই — ভালো খবর।</Empty>;
        return (
          <LongList>
            {questions.map((question) => (
              <FeedbackCard
                key={question.id}
                question={question}
                onFix={() => openQuestionFix(host, question, listed)}
                onReports={() => showReports(question.id)}
              />
            ))}
          </LongList>
        );
      }}
    </QueuePage>
  );
}

/** The rows call the question's id `question_id`; the editor needs it as `id`. */
const questionsIn = (data: unknown): RecordMap[] =>
  asRecords(asList(data).map((item) => ({ ...asMap(item), id: asMap(item).question_id })));
