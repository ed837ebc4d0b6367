/*
 * Pins down the requests of the exam calls and how their replies are read, from the catalogue
 * through the sitting to results, comments and guest access. Most cases are table rows; a
 * TypeError as the last entry means that a reply of the wrong shape must be rejected. The tests
 * after the table cover what a row can't show: a call that sends nothing, a path that depends on
 * the token, and a failed connection.
 */
import { expect, test } from 'vitest';
import { examCalls } from './exam_calls';
import { scripted, testCalls } from './scripted';

/**
 * Carries all three keys on purpose. Each catalogue call picks its own: the event list sends just
 * the type, the hub the track and type, and the syllabus the track and course.
 */
const scope = { courseId: 2, trackId: 3, type: 'live' };
/**
 * An unanswered question. Its null must survive, since only the top-level keys of a paper are
 * filtered, not those inside an answer.
 */
const answers = [{ question_id: 5, chosen_option_id: null, time_spent_ms: 0 }];
/**
 * The same answer as JSON text, with its keys in the order of the object above.
 */
const unanswered = '[{"question_id":5,"chosen_option_id":null,"time_spent_ms":0}]';
/**
 * Has no braces, so that a row can put guest_token before it and auto after it. The practice set
 * sends exactly this and nothing more.
 */
const handedIn = `"answers":${unanswered},"time_spent_sec":60`;

// biome-ignore format: one call a line
testCalls(examCalls, [
  ['GET /exam-events', (api) => api.examEvents(), []],
  ['GET /exam-events?type=live', (api) => api.examEvents(scope), [{ id: 1 }], [{ id: 1 }]],
  ['GET /exam-events/hub?track_id=3&type=live', (api) => api.examHubBoxes(scope)],
  ['GET /exam-events/7', (api) => api.examEvent(7)],
  ['GET /exam-events/routine', (api) => api.examRoutine(), []],
  ['GET /exam-events/routine?type=live', (api) => api.examRoutine({ type: 'live' }), []],
  ['GET /exam-events/archive?track_id=3&course_id=2&type=live', (api) => api.examArchive(scope), []],
  ['GET /exam-events/merit?track_id=3&course_id=2&type=live', (api) => api.examMerit(scope)],
  ['GET /syllabus?track_id=3&course_id=2', (api) => api.syllabusCourses(scope), []],
  ['GET /categories', (api) => api.categories(), []],
  ['GET /exam-hub', (api) => api.examHub(), []],
  ['GET /exam-hub/track/3', (api) => api.examHubTrack(3)],
  ['GET /exam-hub/track/3/questions?limit=10', (api) => api.examTrackQuestions(3), []],

  ['GET /exam-events/7/rules', (api) => api.examRules(7)],
  ['GET /exam-events/7/questions', (api) => api.examQuestions(7), [], TypeError],
  ['POST /exam-events/7/autosave {"answers":[{"question_id":5}],"marked":[6]}', (api) => api.autosaveExam(7, [{ question_id: 5 }], [6]), { saved: true }, true],
  ['POST /exam-events/7/autosave {"answers":[],"marked":[]}', (api) => api.autosaveExam(7, [], []), { saved: 1 }, false],
  ['POST /exam-events/7/autosave {"answers":[],"marked":[]}', (api) => api.autosaveExam(7, [], []), [], false],
  [`POST /exam-events/7/submit {${handedIn},"auto":false}`, (api) => api.submitExam(7, answers, 60, false, null)],
  [`POST /exam-events/7/submit {${handedIn},"auto":true,"auto_reason":"TABS"}`, (api) => api.submitExam(7, answers, 60, true, 'TABS')],
  ['POST /exam-events/7/violation {"kind":"BLUR","count":2}', (api) => api.reportViolation(7, 'BLUR', { count: 2 }, null)],
  ['POST /share/exam/7/violation {"kind":"BLUR","count":2,"guest_token":"g"}', (api) => api.reportViolation(7, 'BLUR', { count: 2 }, 'g')],

  ['GET /exam-events/7/analysis', (api) => api.examAnalysis(7)],
  ['GET /exam-events/7/answers', (api) => api.examAnswerScript(7)],
  ['GET /share/exam/7/solutions', (api) => api.examSolutions(7)],
  ['GET /exam-events/7/leaderboard', (api) => api.leaderboard(7), {}, TypeError],
  ['GET /attempts', (api) => api.attempts(), []],
  ['GET /attempts?written=1', (api) => api.attempts({ written: true }), []],
  [`POST /attempt {${handedIn}}`, (api) => api.submitAttempt(answers, 60)],

  ['GET /exam-events/7/rating', (api) => api.examRating(7)],
  ['POST /exam-events/7/rating {"stars":4}', (api) => api.rateExam(7, 4, '')],
  ['POST /exam-events/7/rating {"stars":4,"note":"n"}', (api) => api.rateExam(7, 4, 'n')],
  ['GET /exam-events/7/comments', (api) => api.examComments(7)],
  ['POST /exam-events/7/comments {"body":"b"}', (api) => api.postExamComment(7, 'b', null)],
  ['POST /exam-events/7/comments {"body":"b","parent_id":9}', (api) => api.postExamComment(7, 'b', 9)],
  ['DELETE /exam-events/7/comments/9', (api) => api.deleteExamComment(7, 9), null, undefined],
  ['GET /questions/votes?ids=5,6', (api) => api.questionVotes([5, 6]), { data: { 5: 1 } }, { 5: 1 }],
  ['GET /questions/votes?ids=5', (api) => api.questionVotes([5]), { data: null }, {}],
  ['GET /questions/votes?ids=5', (api) => api.questionVotes([5]), { data: [] }, TypeError],
  ['POST /questions/5/rate {"vote":-1,"exam_event_id":7}', (api) => api.rateQuestion(5, -1, 7)],

  ['GET /share/exam/7', (api) => api.shareInvite(7)],
  ['POST /share/exam/7/guest-start {"name":"n","mobile":"017"}', (api) => api.guestStart(7, 'n', '০১৭')],
  [`POST /share/exam/7/guest-submit {"guest_token":"g",${handedIn},"auto":true}`, (api) => api.guestSubmit(7, 'g', answers, 60, true, null)],
  ['POST /share/exam/7/result {"mobile":"017"}', (api) => api.guestResult(7, '০১৭')],
]);

// The empty result comes from the call itself; no request may go out with an empty ids parameter.
test('no votes are asked for without questions', async () => {
  const { api, sent } = scripted();
  expect(await examCalls(api).questionVotes([])).toEqual({});
  expect(sent).toEqual([]);
});

test('a signed-in student reads the solutions as a student, and a lost draft is no failure', async () => {
  // Two replies, used in turn: the empty map answers the solutions, the broken connection meets
  // the draft.
  const { api, sent } = scripted({ json: {} }, { failed: 'connectionError' });
  // Without a token the same call goes to /share/exam/7/solutions, as the table shows.
  api.token = 't';
  await examCalls(api).examSolutions(7);
  // Looked at before the autosave, which would add a request of its own.
  expect(sent).toEqual(['GET /exam-events/7/solutions']);
  expect(await examCalls(api).autosaveExam(7, [], [])).toBe(false);
});
