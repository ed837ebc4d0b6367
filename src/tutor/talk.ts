import type { TutorApi } from '../api/tutor_calls';
import { errorMessage } from '../util/failure';
import { asInt, asText } from '../util/parse';
import { Value } from '../util/value';

interface Message {
  text: string;
  /** The student's own; the tutor's otherwise. */
  mine: boolean;
}

/**
 * What a student and the tutor say to each other. The backend keeps it as a thread, which it names
 * with each answer; only while there is none it has to hear which question this is about.
 */
export class Talk {
  readonly messages = new Value<readonly Message[]>([]);
  /** A question is on its way. */
  readonly waiting = new Value(false);
  readonly #ask: typeof TutorApi.tutorAsk;
  readonly #questionId: number | null;
  #threadId: number | null = null;

  constructor(ask: typeof TutorApi.tutorAsk, questionId: number | null) {
    this.#ask = ask;
    this.#questionId = questionId;
  }

  /** False where nothing is sent: there are no words, or an answer is still to come. */
  say(words: string): boolean {
    const question = words.trim();
    if (!question || this.waiting.now) return false;
    this.#add({ text: question, mine: true });
    this.waiting.now = true;
    void this.#answerTo(question).then((text) => {
      this.#add({ text, mine: false });
      this.waiting.now = false;
    });
    return true;
  }

  async #answerTo(question: string): Promise<string> {
    const about = this.#threadId === null ? this.#questionId : null;
    try {
      const { answer, thread_id } = await this.#ask(question, about, this.#threadId);
      this.#threadId = asInt(thread_id);
      return asText(answer) || '...';
    } catch (failure) {
      return `⚠️ টিউটর এখন উত্তর দিতে পারছে না।\n(${errorMessage(failure)})`;
    }
  }

  #add(message: Message): void {
    this.messages.now = [...this.messages.now, message];
  }
}
