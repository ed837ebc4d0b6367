import { asNum, asText, type JsonMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { SureAddition } from '../sure_addition';
import type { WrittenSetup } from '../written_setup';

type Host = Pick<WrittenSetup, 'examId' | 'calls' | 'read'> & {
  /** The set-up record from before the question. */
  record: { readonly now: JsonMap | null };
};

/** A question of the record that is what was sent: marks of 0 may come back as none. */
const isAsSent = (question: JsonMap, sent: JsonMap): boolean =>
  asText(question.prompt).trim() === asText(sent.prompt).trim() &&
  (asNum(question.marks) ?? 0) === (asNum(sent.marks) ?? 0);

/** A question of an exam. However often it is saved, it stands there once, and as it was saved last. */
export class SureQuestion {
  readonly #addition: SureAddition<JsonMap>;

  constructor(
    private readonly host: Host,
    /** None for a new one, until it is known to have arrived. */
    private id: number | null = null,
    /** What has been added besides since the record was read: of two that read alike, one may be missing. */
    others: readonly JsonMap[] = [],
  ) {
    this.#addition = new SureAddition<JsonMap>(host, {
      list: 'questions',
      send: (body) => host.calls.adminWrittenAddQuestion(host.examId, body),
      find: (fresh, sent) =>
        fresh
          .filter((one) => isAsSent(one, sent))
          .slice(others.filter((one) => isAsSent(one, sent)).length),
    });
  }

  get isUnsure(): boolean {
    return this.#addition.isUnsure;
  }

  readonly save = async (body: JsonMap): Promise<void> => {
    if (this.id === null) {
      const added = await this.#addition.send(body);
      if (added.reply || isSameThing(added.sent, body)) return;
      // It had arrived before it was corrected.
      this.id = added.rows[0]!.id;
    }
    await this.host.calls.adminWrittenUpdateQuestion(this.id, body);
  };
}
