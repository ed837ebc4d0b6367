import { useState } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { Empty } from '../../../kit/look/empty';
import { useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { asList, asMap, asRecords } from '../../../util/parse';
import { QueuePage } from '../queue_page';
import { useView } from '../view';
import { type Complaints, ComplaintsSheet } from './complaints_sheet';
import { FeedbackCard } from './feedback_card';
import { openQuestionFix } from './question_fix';

const FILTERS = [
  { value: '', label: 'সব' },
  { value: 'reported', label: 'শুধু লেখা নালিশ' },
  { value: 'disliked', label: 'শুধু 👎' },
];

/** Questions that students complain about or vote on, each with what they say. */
export function QuestionFeedbackView() {
  const view = useView();
  // Each is asked for once, so the same again is a new one.
  const [asked, setAsked] = useState({ only: '' });
  const feedback = useLoad(() => ReportsDeskApi.adminQuestionFeedback(asked.only), [asked]);
  const renew = () => void feedback.renew();

  const showReports = async (questionId: number) => {
    const { page, isShown } = view;
    let complaints: Complaints | undefined;
    await page.attempt(async () => {
      const reply = await ReportsDeskApi.adminQuestionReports(questionId);
      complaints = { reports: asRecords(reply.data), dislikes: asList(reply.dislikes).map(asMap) };
    });
    if (!complaints || !isShown()) return;
    const all = complaints;
    void page
      .sheet(() => <ComplaintsSheet questionId={questionId} of={all} />, {
        heights: { least: 0.4, first: 0.7, most: 0.95 },
        label: `প্রশ্ন #${questionId}`,
      })
      .then(() => isShown() && renew());
  };

  return (
    <QueuePage
      of={feedback}
      fresh
      counted="টি প্রশ্নে মতামত এসেছে"
      filters={FILTERS}
      filter={asked.only}
      onFilter={(only) => setAsked({ only })}
    >
      {({ data }) => {
        // A question is known by an id of its own name here; the editor wants it as every record has it.
        const questions = asRecords(
          asList(data).map((item) => ({ ...asMap(item), id: asMap(item).question_id })),
        );
        if (questions.length === 0) return <Empty>কোনো নালিশ নেই — ভালো খবর।</Empty>;
        return (
          <LongList>
            {questions.map((question) => (
              <FeedbackCard
                key={question.id}
                question={question}
                onFix={() => void openQuestionFix(view, question, renew)}
                onReports={() => showReports(question.id)}
              />
            ))}
          </LongList>
        );
      }}
    </QueuePage>
  );
}
