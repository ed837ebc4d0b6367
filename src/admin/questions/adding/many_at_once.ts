import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { asInt, type JsonMap } from '../../../util/parse';
import { SureRequest } from '../../../util/sure_request';
import { WHOLE_BANK } from '../question/question_reader';

/**
 * Sends many questions to the bank in one request. After a lost answer, a bank that has grown shows that they
 * may have arrived: the person is told so, and sends them again only by another press.
 */
export const sendingMany = <Sent>(request: (sent: Sent) => Promise<JsonMap>) =>
  new SureRequest(request, {
    read: async () => asInt((await QuestionsDeskApi.adminQuestions(WHOLE_BANK, 1)).total),
    find: (_, now, before) =>
      now === null || before === null || now > before ? ('maybe' as const) : null,
  });
