import { practiceCalls } from './practice_calls';
import { testCalls } from './scripted';

// biome-ignore format: one call a line
testCalls(practiceCalls, [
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
  ['GET /subjects', (api) => api.subjects(), []],
]);
