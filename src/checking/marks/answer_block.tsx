import './answer_block.css';
import '../totals/totals.css';
import { TextField } from '../../kit/fields/text_field';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { asMap, asText, type RecordMap } from '../../util/parse';
import type { Grading } from '../grading/grading';
import { MarkButtons } from './mark_buttons';
import { type GivenMark, isOwn } from './question_marks';
import { QuestionText } from './question_text';

interface Props {
  grading: Grading;
  answer: RecordMap;
  given: GivenMark;
  onChange: (changes: Partial<GivenMark>) => void;
}

/** One question of a script, with the mark for its answer. Keys give it one while it has the focus. */
export function AnswerBlock({ grading, answer, given, onChange }: Props) {
  const question = asMap(answer.question);
  return (
    <section className="answer-block" id={blockId(answer.id)} tabIndex={-1}>
      <Column gap={10}>
        <QuestionText question={question} lines={4} />
        {isOwn(answer) ? (
          <>
            <MarkButtons
              grading={grading}
              question={question}
              mark={given.mark}
              onChange={(mark) => onChange({ mark })}
            />
            <TextField
              small
              label="মন্তব্য (ঐচ্ছিক)"
              value={given.comment}
              onChange={(comment) => onChange({ comment })}
              lines={[1, 3]}
              enterKeyHint="enter"
            />
          </>
        ) : (
          <Text size={12.5} color="muted">
            {`এই প্রশ্নটি অন্য শিক্ষকের ভাগে${answer.awarded == null ? '' : ` — দেওয়া নম্বর ${asText(answer.awarded)}`}।`}
          </Text>
        )}
      </Column>
    </section>
  );
}

const ID = 'answer-';
const blockId = (id: number) => ID + id;

/** Shows the question and gives it the keys. */
export function focusAnswer(id: number): void {
  const block = document.getElementById(blockId(id));
  block?.focus({ preventScroll: true });
  block?.scrollIntoView({ block: 'nearest' });
}

/** The id of the answer whose block has the focus itself. A button in the block keeps its keys. */
export function answerInFocus(): number | null {
  const { id = '' } = document.activeElement ?? {};
  return id.startsWith(ID) ? Number(id.slice(ID.length)) : null;
}
