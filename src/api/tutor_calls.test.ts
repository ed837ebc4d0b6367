import { testCalls } from './scripted';
import { tutorCalls } from './tutor_calls';

// biome-ignore format: one call a line
testCalls(tutorCalls, [
  ['POST /tutor/ask {"message":"কেন?"}', (api) => api.tutorAsk('কেন?', null, null)],
  ['POST /tutor/ask {"message":"কেন?","question_id":7}', (api) => api.tutorAsk('কেন?', 7, null)],
  ['POST /tutor/ask {"message":"কেন?","thread_id":3}', (api) => api.tutorAsk('কেন?', null, 3)],
  ['POST /tutor/ask {"message":"কেন?"}', (api) => api.tutorAsk('কেন?', null, null), [], TypeError],
]);
