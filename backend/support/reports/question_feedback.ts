/*
 * Gathers complaints and votes by question, lists the questions with the most trouble first, and
 * passes a corrected question on to `regrade`. Nothing gathered is stored: `allFeedback` builds it
 * anew from `world.problemReports` and `world.questionVotes` on each request. It goes by the ids
 * in those records and not by the list of questions, so feedback outlives a deleted question.
 */
import { regrade } from '../../exams/regrade';
import type { QuestionVote } from '../../questions/question_marks';
import { topicOf } from '../../questions/questions';
import { recordById } from '../../records';
import { adminFamily, body } from '../../request';
import type { World } from '../../world';
import type { ProblemReport } from '../problem_reports';
import { questionReply, reportReply, sentNumber } from './report_reply';

/** What students think of questions, and what is made of a wrong one. */
export const questionFeedback = adminFamily();

/** How many complaints stand beside a question at once. */
const RECENT = 2;

/**
 * Everything said of one question. A question enters the list through a single complaint or vote,
 * so one of the two lists may be empty.
 */
interface Feedback {
  questionId: number;
  /** The latest first. */
  reports: ProblemReport[];
  votes: QuestionVote[];
}

function allFeedback(world: World): Feedback[] {
  const all = new Map<number, Feedback>();
  // Finds the entry of a question or starts an empty one, so that complaints and votes meet in the
  // same entry whichever comes first.
  const on = (questionId: number): Feedback => {
    const known = all.get(questionId) ?? { questionId, reports: [], votes: [] };
    all.set(questionId, known);
    return known;
  };
  // Going through the reports backwards puts the latest first in every entry, which
  // `last_report_at` and `recent_reports` rely on.
  for (const report of world.problemReports.toReversed()) {
    const questionId = sentNumber(report.report, 'question_id');
    // Reports without a numeric `question_id`, such as one about a payment, belong to no question
    // and are left out.
    if (questionId !== null) on(questionId).reports.push(report);
  }
  for (const vote of world.questionVotes) on(vote.questionId).votes.push(vote);
  return [...all.values()];
}

const count = (votes: QuestionVote[], wanted: number) =>
  votes.filter(({ vote }) => vote === wanted).length;

questionFeedback.get('/question-feedback', (c) => {
  const { world } = c.var;
  const only = c.req.query('only');
  // `down` is worked out first because both the filter and the sorting need it. Complaints weigh
  // before votes: one complaint and no downvotes stands above no complaints and five downvotes.
  // Another value of `only` filters nothing.
  const found = allFeedback(world)
    .map((feedback) => ({ ...feedback, down: count(feedback.votes, -1) }))
    .filter(
      ({ reports, down }) =>
        (only !== 'reported' || reports.length > 0) && (only !== 'disliked' || down > 0),
    )
    .sort((a, b) => b.reports.length - a.reports.length || b.down - a.down);
  const titles = new Map(world.exams.map(({ id, title }) => [id, title]));
  const questions = new Map(world.questions.map((question) => [question.id, question]));
  const report = reportReply(world);
  return c.json({
    total: found.length,
    data: found.map(({ questionId, reports, votes, down }) => {
      // Undefined for a deleted question; the reply then has `exists` false and leaves out the
      // text and options.
      const question = questions.get(questionId);
      const topic = question && topicOf(world, question);
      // The set names each exam once, however many complaints and votes came from it. Reports
      // without an exam add null, and ids without a known title drop out below.
      const exams = new Set([
        ...reports.map(({ report }) => sentNumber(report, 'exam_event_id')),
        ...votes.map(({ examId }) => examId),
      ]);
      return {
        question_id: questionId,
        reports: reports.length,
        down,
        up: count(votes, 1),
        exists: question !== undefined,
        ...(question && { ...questionReply(question), difficulty: question.difficulty ?? null }),
        topic_id: topic?.id ?? null,
        topic: topic?.name ?? null,
        subject: topic?.subject ?? null,
        last_report_at: reports[0] ? new Date(reports[0].at).toISOString() : null,
        exams: [...exams].flatMap((id) =>
          titles.has(id ?? 0) ? [{ title: titles.get(id!) }] : [],
        ),
        recent_reports: reports.slice(0, RECENT).map((one) => {
          const { user, contact, created_at, message } = report(one);
          return { who: user?.name ?? null, mobile: user?.mobile || contact, created_at, message };
        }),
      };
    }),
  });
});

questionFeedback.get('/question-feedback/:id/reports', (c) => {
  const { world } = c.var;
  const id = Number(c.req.param('id'));
  // A question without feedback gets two empty lists and not a refusal; so does an id that is no
  // number, since NaN equals nothing.
  const { reports, votes } = allFeedback(world).find(({ questionId }) => questionId === id) ?? {
    reports: [],
    votes: [],
  };
  const people = new Map(world.people.map((person) => [person.id, person]));
  return c.json({
    data: reports.map(reportReply(world)),
    dislikes: votes
      .filter(({ vote }) => vote === -1)
      .map(({ personId, at, examId }) => ({
        who: people.get(personId)?.name ?? null,
        mobile: people.get(personId)?.mobile ?? null,
        created_at: new Date(at).toISOString(),
        exam_title: world.exams.find(({ id }) => id === examId)?.title ?? null,
      })),
  });
});

questionFeedback.post('/question-feedback/:id/regrade', async (c) => {
  const { world } = c.var;
  const question = recordById(world.questions, c.req.param('id'), 'প্রশ্নটি আর নেই।');
  // Only a literal true counts as `apply`; a missing value or the string 'true' is passed on as
  // false.
  return c.json(regrade(world, question, (await body(c)).apply === true));
});
