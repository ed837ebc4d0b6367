/*
 * Checks a student's calls for practice, review, progress, notifications, support and profile, one
 * row for each case. A row gives the exact request line with its JSON body, so a changed key name,
 * key order or limit fails it. Where no result is given, the reply itself must come back; an
 * explicit undefined means that the call yields nothing. Several rows differ only in optional
 * values, to show when a key is left out, sent as null or filled in.
 */
import { testCalls } from './scripted';
import { studentCalls } from './student_calls';

/**
 * Shared by three rows with the same request but different replies: 3 stays 3, null becomes 0, and
 * the text '3' ends in a TypeError.
 */
const unread = 'GET /notifications/unread-count';
/**
 * Goes into both problem reports unchanged. Their other fields differ: an empty subject and
 * contact vanish from the body, while filled ones appear in it.
 */
const context = { screen: 's' };

// biome-ignore format: one call a line
testCalls(studentCalls, [
  ['POST /practice/next {"track_id":3,"limit":10}', (api) => api.practiceNext(3), []],
  ['POST /practice/topic {"topic_id":4,"limit":10}', (api) => api.practiceTopic(4), []],
  ['GET /mistakes', (api) => api.mistakes()],
  ['POST /mistakes/quiz {"only":"all","limit":20}', (api) => api.mistakeQuiz(null, 'all'), []],
  ['POST /mistakes/quiz {"exam_event_id":7,"only":"blank","limit":20}', (api) => api.mistakeQuiz(7, 'blank'), []],

  ['GET /bookmarks', (api) => api.bookmarks(), []],
  ['GET /bookmarks/ids', (api) => api.bookmarkIds(), [5], [5]],
  ['POST /bookmarks/5/toggle', (api) => api.toggleBookmark(5), { bookmarked: true }, true],
  ['POST /bookmarks/5/toggle', (api) => api.toggleBookmark(5), {}, false],
  ['POST /bookmarks/5/toggle', (api) => api.toggleBookmark(5), [], TypeError],

  ['GET /progress', (api) => api.progress(), []],
  ['GET /stats/summary', (api) => api.statsSummary()],
  ['GET /streak', (api) => api.streak()],
  ['GET /subjects', (api) => api.subjects(), []],
  ['GET /categories', (api) => api.categories(), []],
  ['GET /app-locks', (api) => api.appLocks()],

  ['GET /notifications', (api) => api.notifications(), { items: [] }],
  ['POST /notifications/read', (api) => api.markNotificationsRead(), null, undefined],
  [unread, (api) => api.notificationUnread(), { unread: 3 }, 3],
  [unread, (api) => api.notificationUnread(), { unread: null }, 0],
  [unread, (api) => api.notificationUnread(), { unread: '3' }, TypeError],

  ['GET /tickets', (api) => api.myTickets(), []],
  ['GET /tickets/6', (api) => api.ticket(6)],
  ['POST /tickets {"subject":"s","body":"b","category":"c"}', (api) => api.createTicket('s', 'b', 'c')],
  ['POST /tickets/6/reply {"body":"b"}', (api) => api.replyTicket(6, 'b')],
  ['POST /reports {"message":"m","category":"c","context":{"screen":"s"}}', (api) => api.sendReport({ message: 'm', category: 'c', subject: '', contact: '', context })],
  ['POST /reports {"message":"m","category":"c","subject":"s","exam_event_id":7,"question_id":5,"contact":"a","context":{"screen":"s"}}', (api) => api.sendReport({ message: 'm', category: 'c', subject: 's', examId: 7, questionId: 5, contact: 'a', context })],
  ['GET /telegram/link', (api) => api.telegramLink()],

  ['PUT /profile {"name":"n","target_track_id":null}', (api) => api.updateProfile({ name: 'n', email: null, targetTrackId: null })],
  ['PUT /profile {"name":"n","email":"e","target_track_id":3}', (api) => api.updateProfile({ name: 'n', email: 'e', targetTrackId: 3 })],
  ['POST /profile/mobile/start {"mobile":"m"}', (api) => api.profileMobileStart('m')],
  ['POST /profile/mobile/verify {"mobile":"m","code":"1"}', (api) => api.profileMobileVerify('m', '1')],
  ['POST /profile/password {"current_password":"p","new_password":"q"}', (api) => api.changePassword('p', 'q'), null, undefined],
]);
