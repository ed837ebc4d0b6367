/*
 * Checks the requests for listing courses, buying one and filling its seats, each written as one
 * line beside its call.
 */
import { courseCalls } from './course_calls';
import { testCalls } from './scripted';

const alone = { method: 'bkash', seats: 1, members: [], includeSelf: true };
/**
 * Null values are left out of the body, so this purchase goes up with a screenshot and without
 * `txn_id`, `sender_number` or `amount`.
 */
const proof = { screenshot: 'aGk=', screenshotMime: 'image/png', senderNumber: null, txnId: null };
/**
 * The order of keys here does not matter: the body takes its order from `purchaseCourse`, which
 * puts `note` before `seats`.
 */
const friends = { method: 'nagad', seats: 3, members: ['01'], includeSelf: false, note: 'n' };

// biome-ignore format: one call a line
testCalls(courseCalls, [
  ['GET /courses', (api) => api.courses(), []],
  ['GET /courses', (api) => api.courses(), {}, TypeError],
  ['GET /courses/3', (api) => api.courseDetail(3)],
  ['GET /courses/3/mistakes', (api) => api.courseMistakes(3)],

  ['GET /payment-info', (api) => api.paymentInfo()],
  ['POST /courses/3/purchase {"sender_number":"s","txn_id":"t","amount":500,"method":"bkash","seats":1,"members":[],"include_self":true}', (api) => api.purchaseCourse(3, { ...alone, amount: 500, txnId: 't', senderNumber: 's' })],
  ['POST /courses/3/purchase {"method":"nagad","screenshot":"aGk=","screenshot_mime":"image/png","note":"n","seats":3,"members":["01"],"include_self":false}', (api) => api.purchaseCourse(3, { ...friends, ...proof, amount: null })],

  ['GET /courses/3/group', (api) => api.courseGroup(3)],
  ['POST /courses/3/seats/9 {"mobile":"01"}', (api) => api.assignSeat(3, 9, '০১')],
  ['POST /seats/redeem {"code":"kv-1"}', (api) => api.redeemSeat('kv-1')],
]);
