import { Api } from './api';
import { ask, given } from './http_client';

export const tutorCalls = ({ client: { map } }: Api) => ({
  /** A question about one of the bank's names it, until there is a thread to go on with. */
  tutorAsk: (message: string, questionId: number | null, threadId: number | null) =>
    map(ask('/tutor/ask', given({ message, question_id: questionId, thread_id: threadId }))),
});

export const TutorApi = tutorCalls(Api.I);
