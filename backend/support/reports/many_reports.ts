/*
 * Adds records in bulk, one complaint, one downvote and one warning in each round, pushed straight
 * onto the world's lists with ids worked out here. Questions, people and exams must each hold at
 * least one record if `count` is above zero.
 */
import type { IntegrityEvent } from '../../exams/integrity';
import type { QuestionVote } from '../../questions/question_marks';
import type { World } from '../../world';
import type { ProblemReport } from '../problem_reports';

/**
 * Adds `count` complaints, votes and broken rules, each about another question or person, while there are
 * any left.
 */
export function addManyReports(world: World, count: number): void {
  const { questions, people, exams, problemReports, questionVotes, integrityEvents } = world;
  // The next free id is one above that of the last record, or 1 in an empty list; this relies on
  // the last record having the highest id.
  const first = <R extends { id: number }>(list: R[]) => (list.at(-1)?.id ?? 0) + 1;
  const ids = [first(problemReports), first(questionVotes), first(integrityEvents)] as const;
  for (let index = 0; index < count; index++) {
    // Each round is a minute later than the one before: a `count` of 3 gives records 3, 2 and 1
    // minutes old.
    const at = world.now() - (count - index) * 60_000;
    const questionId = questions[index % questions.length]!.id;
    // People are taken from the end of the list backwards, starting over when all have had a turn.
    const personId = people[people.length - 1 - (index % people.length)]!.id;
    const examId = exams[index % exams.length]!.id;
    problemReports.push({
      id: ids[0] + index,
      at,
      personId,
      status: 'NEW',
      report: { category: 'QUESTION', question_id: questionId, message: `নালিশ ${index}` },
    } satisfies ProblemReport);
    questionVotes.push({
      id: ids[1] + index,
      questionId,
      personId,
      at,
      examId,
      vote: -1,
    } satisfies QuestionVote);
    integrityEvents.push({
      id: ids[2] + index,
      personId,
      guestId: null,
      examId,
      attemptId: null,
      at,
      kind: 'APP_BACKGROUND',
      details: {},
      action: 'WARNED',
      offenceNo: 1,
      review: 'OPEN',
      note: '',
    } satisfies IntegrityEvent);
  }
}
