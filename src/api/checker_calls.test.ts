/*
 * Pins the method, path, query and JSON body that each call of `checkerCalls` produces. Each row
 * sets the expected request, written as one line of text, beside the call that should cause it.
 * Calls with optional values appear both without and with them, since a value that is missing must
 * vanish from the request and not go out as null.
 */
import { checkerCalls } from './checker_calls';
import { testCalls } from './scripted';

/**
 * The empty comment and the empty `chips` are left out of the body. When chips are given they keep
 * the order in which they were chosen, so "b" stays before "a".
 */
const mark = { marks: 2.5, comment: '', chips: [], seconds: 95 };
/**
 * Here the empty comment does go out: a script's items are passed on unchanged, unlike the mark
 * for one answer.
 */
const items = [{ answer_id: 4, marks: 3, comment: '' }];
/**
 * An empty `skip` joins to an empty text, which becomes null and drops out together with a null
 * `part` or `round`; 7 and 9 become the single text "7,9".
 */
const total = { total: 7.5, seconds: 9, next: true, skip: [] };

// biome-ignore format: one call a line
testCalls(checkerCalls, [
  ['GET /checker/me', (api) => api.checkerMe()],
  ['GET /checker/courses', (api) => api.checkerCourses(), [], TypeError],
  ['GET /checker/queue', (api) => api.checkerQueue()],
  ['GET /checker/queue?course_id=none', (api) => api.checkerQueue('none')],

  ['GET /checker/events/7/stats', (api) => api.checkerStats(7)],
  ['GET /checker/events/7/scripts', (api) => api.checkerScripts(7)],
  ['GET /admin/written/submissions/9/log', (api) => api.adminWrittenScriptLog(9)],

  ['GET /checker/next?event_id=7', (api) => api.checkerNext(7, null)],
  ['GET /checker/next?event_id=7&question_id=3', (api) => api.checkerNext(7, 3)],
  ['POST /checker/answers/4/mark {"marks":2.5,"seconds":95,"next":true}', (api) => api.checkerMark(4, { ...mark, questionId: null })],
  ['POST /checker/answers/4/mark {"marks":2.5,"comment":"c","chips":["b","a"],"seconds":95,"next":true,"question_id":3}', (api) => api.checkerMark(4, { ...mark, comment: 'c', chips: ['b', 'a'], questionId: 3 })],
  ['POST /checker/answers/4/skip', (api) => api.checkerSkip(4), [], undefined],

  ['GET /checker/next-script?event_id=7', (api) => api.checkerNextScript(7, new Set())],
  ['GET /checker/next-script?event_id=7&skip=7,9', (api) => api.checkerNextScript(7, new Set([7, 9]))],
  ['GET /checker/submissions/9', (api) => api.checkerSubmission(9)],
  ['GET /checker/submissions/9?claim=1', (api) => api.checkerSubmission(9, { claim: true })],
  ['POST /checker/submissions/9/marks {"items":[{"answer_id":4,"marks":3,"comment":""}],"seconds":9,"next":false}', (api) => api.checkerMarkScript(9, { items, seconds: 9, next: false })],
  ['POST /checker/submissions/9/marks {"total":7.5,"seconds":9,"next":true}', (api) => api.checkerMarkScriptTotal(9, { ...total, part: null, round: null })],
  ['POST /checker/submissions/9/marks {"total":7.5,"seconds":9,"next":true,"part":"general","round":2,"skip":"7,9"}', (api) => api.checkerMarkScriptTotal(9, { ...total, part: 'general', round: 2, skip: [7, 9] })],
  ['POST /checker/submissions/9/skip', (api) => api.checkerSkipScript(9), '', undefined],
  ['POST /checker/submissions/9/return {"reason":"r"}', (api) => api.checkerReturn(9, 'r')],

  ['PUT /checker/pages/5/annotations {"strokes":[{"w":1}]}', (api) => api.checkerAnnotate(5, [{ w: 1 }]), '', undefined],
  ['PUT /checker/pages/5/annotations {"strokes":[],"texts":[]}', (api) => api.checkerAnnotate(5, [], []), '', undefined],
]);
