/*
 * Edits the stem, options and explanation of one question without a copy of its own: a change goes
 * out as a partial question, and the new text comes back in through `question`.
 */
import { Column } from '../../../kit/look/layout';
import { ExplanationEditor } from '../../shared/writing/explanation_editor';
import { MathField } from '../../shared/writing/math_field';
import { letterOf, type ParsedQuestion } from './parsed_question';

interface Props {
  question: ParsedQuestion;
  /**
   * Gets just the changed field, so the receiver has to merge it into the question, as
   * `WordImport.change` does.
   */
  onChange: (part: Partial<ParsedQuestion>) => void;
}

/** The fields to correct a question. The preview above them follows every letter. */
export function QuestionFields({ question, onChange }: Props) {
  // An edited option replaces its place in a new array: typing x into place 1 of a, b, c sends a,
  // x, c. Length and order stay, so `correct` still means the same option.
  const { stem, options, explanation } = question;
  return (
    <Column gap={10} padding={[6, 0, 6, 0]}>
      <MathField
        small
        label="প্রশ্ন"
        lines={[2, 6]}
        value={stem}
        onChange={(stem) => onChange({ stem })}
      />
      {options.map((option, place) => (
        <MathField
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          key={place}
          small
          label={`অপশন ${letterOf(place)}`}
          value={option}
          onChange={(text) => onChange({ options: options.with(place, text) })}
        />
      ))}
      <ExplanationEditor
        label="ব্যাখ্যা (ঐচ্ছিক)"
        minLines={3}
        value={explanation}
        onChange={(explanation) => onChange({ explanation })}
      />
    </Column>
  );
}
