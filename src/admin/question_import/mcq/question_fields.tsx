/*
 * Draws the text fields for a parsed question and reports each edit upwards. It keeps no copy of
 * the question, so a letter appears only once the owner has merged the part and passed the
 * question back.
 */
import { TextField } from '../../../kit/fields/text_field';
import { Column } from '../../../kit/look/layout';
import { letterOf, type ParsedQuestion } from './parsed_question';

interface Props {
  question: ParsedQuestion;
  /**
   * Gets only the key that changed, to be merged into the question. Options come as a whole new
   * array: typing x into place 1 of a, b, c, d reports a, x, c, d, and the old array stays
   * untouched.
   */
  onChange: (part: Partial<ParsedQuestion>) => void;
}

/** Where a question is written anew; what stands above the fields follows every letter. */
export function QuestionFields({ question, onChange }: Props) {
  const { stem, options, explanation } = question;
  return (
    <Column gap={10} padding={[6, 0, 6, 0]}>
      <TextField
        small
        label="প্রশ্ন"
        lines={[2, 6]}
        value={stem}
        onChange={(stem) => onChange({ stem })}
      />
      {options.map((option, place) => (
        <TextField
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          key={place}
          small
          label={`অপশন ${letterOf(place)}`}
          value={option}
          onChange={(text) => onChange({ options: options.with(place, text) })}
        />
      ))}
      <TextField
        small
        label="ব্যাখ্যা (ঐচ্ছিক)"
        lines={[3, Number.POSITIVE_INFINITY]}
        value={explanation}
        onChange={(explanation) => onChange({ explanation })}
      />
    </Column>
  );
}
