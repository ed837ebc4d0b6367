/*
 * Joins the sheet that picks a topic with the request that moves the questions. A sheet closed
 * without a topic sends nothing and counts as not done.
 */
import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { showSnack } from '../../../kit/layers/messenger';
import type { PageRoute } from '../../../kit/page/navigator';
import { asText } from '../../../util/parse';
import { BulkTopicSheet } from './bulk_topic_sheet';
import type { TopicSelection } from './taxonomy';

/** Asks for a topic and files these questions there. Answers whether that has worked. */
export async function fileQuestions(
  page: PageRoute,
  ids: readonly number[],
  done: string,
): Promise<boolean> {
  const topic = await page.sheet<TopicSelection>(
    (close) => <BulkTopicSheet count={ids.length} close={close} />,
    { maxHeight: 1 },
  );
  if (!topic) return false;
  return page.attempt(async () => {
    const reply = await QuestionsDeskApi.adminSetQuestionsTopic(ids, topic.topicId);
    // The backend's own message goes before `done`. Once the page is gone the questions are still
    // moved, only without a message.
    if (page.shown) showSnack(asText(reply.message) || done);
  });
}
