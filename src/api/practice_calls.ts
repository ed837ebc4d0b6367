/*
 * Builds the requests for practice sets, mistakes and bookmarks on the client of the `Api` passed
 * in. Tests can therefore hand over a scripted one, while the exported instance is bound to
 * `Api.I`.
 */
import { asFlag } from '../util/parse';
import { Api } from './api';
import { ask, get, given, post } from './http_client';

/** Practice sets, and what a student goes through again: mistakes and bookmarks. */
export const practiceCalls = ({ client: { map, list } }: Api) => ({
  subjects: () => list(get('/subjects')),
  practiceNext: (trackId: number) => list(ask('/practice/next', { track_id: trackId, limit: 10 })),
  practiceTopic: (topicId: number) =>
    list(ask('/practice/topic', { topic_id: topicId, limit: 10 })),
  mistakes: () => map(get('/mistakes')),
  // Without an exam the key is left out of the body: null and 'all' send
  // {"only":"all","limit":20}.
  mistakeQuiz: (examId: number | null, only: 'all' | 'wrong' | 'blank') =>
    list(ask('/mistakes/quiz', given({ exam_event_id: examId, only, limit: 20 }))),

  bookmarks: () => list(get('/bookmarks')),
  bookmarkIds: () => list(get('/bookmarks/ids')),
  /** Whether the question is bookmarked now. */
  toggleBookmark: async (questionId: number) =>
    asFlag((await map(post(`/bookmarks/${questionId}/toggle`))).bookmarked),
});

export const PracticeApi = practiceCalls(Api.I);
