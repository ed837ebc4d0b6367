import { asNum, asText, type JsonMap } from '../../../util/parse';
import { isSameThing } from '../../../util/same';
import { SureRequest } from '../../../util/sure_request';
import { type Arrival, newQuestions, type Source, type Typed } from '../added_rows';
import type { WrittenSetup } from '../written_setup';

/** Whether a question of the record is the one that was sent. Marks of 0 may come back as none. */
const isAsSent = (question: JsonMap, sent: JsonMap): boolean =>
  asText(question.prompt).trim() === asText(sent.prompt).trim() &&
  (asNum(question.marks) ?? 0) === (asNum(sent.marks) ?? 0);

type Adding = SureRequest<Typed, JsonMap, Arrival<Typed>, JsonMap>;

/**
 * Adds one question to an exam, never twice. `others` are questions that were added since the record was
 * read: of two that read alike, one may still be missing.
 */
export const newQuestion = (
  { calls, examId, record, read }: Source & Pick<WrittenSetup, 'calls' | 'examId'>,
  others: readonly JsonMap[] = [],
): Adding =>
  new SureRequest(
    ({ body }) => calls.adminWrittenAddQuestion(examId, body),
    newQuestions({ record, read }, (fresh, sent) =>
      fresh
        .filter((one) => isAsSent(one, sent))
        .slice(others.filter((one) => isAsSent(one, sent)).length),
    ),
  );

/** A question that is saved once or more, never added twice, and in the end as it was saved last. */
export class SureQuestion {
  readonly #form = {};

  constructor(
    private readonly calls: WrittenSetup['calls'],
    private readonly adding: Adding,
    /** The question's id; null for a new one, until it is known to have arrived. */
    private id: number | null = null,
  ) {}

  readonly save = async (body: JsonMap): Promise<void> => {
    if (this.id === null) {
      const { found } = await this.adding.send({ form: this.#form, body });
      if (!found || isSameThing(found.sent.body, body)) return;
      // The first version has arrived: the corrected one changes it.
      this.id = found.rows[0]!.id;
    }
    await this.calls.adminWrittenUpdateQuestion(this.id, body);
  };
}
