/*
 * Shows a question's number, marks and prompt, which `lines` can limit, with the model answer
 * folded below it.
 */
import { Fold } from '../../kit/look/fold';
import { Text } from '../../kit/look/text';
import { asText, type JsonMap } from '../../util/parse';
import { markText } from '../../widgets/scripts/mark_text';

/** What was asked, and on demand what a good answer holds. */
export function QuestionText({ question, lines }: { question: JsonMap; lines?: number }) {
  // An empty model answer leaves out the fold, so there is no title that opens onto nothing.
  const model = asText(question.model_answer);
  return (
    <>
      <Text heading={3}>
        {`প্রশ্ন ${asText(question.order)} · ${markText(question.marks_max ?? 0)} নম্বর`}
      </Text>
      <Text lines={lines}>{asText(question.prompt)}</Text>
      {model && (
        <Fold title="আদর্শ উত্তর">
          <Text>{model}</Text>
        </Fold>
      )}
    </>
  );
}
