/*
 * Draws the head of an answer sheet: a title bar, a row of chips that pick which answers to show,
 * and a legend of the colors. The choice itself is kept by the caller: a press hands a code to
 * `onChoose`, and the chip turns chosen once that code comes back as `outcome`. The exported
 * `hasOutcome` also makes the counts on the chips, so a list filtered with it agrees with them.
 */
import './answer_sheet_head.css';
import { Chip, ChipRow } from '../kit/fields/chips';
import type { Color } from '../kit/look/box';
import { ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { bn } from '../util/digits';
import type { JsonMap } from '../util/parse';

export type Outcome = 'ALL' | 'CORRECT' | 'WRONG' | 'BLANK';

/** Which answers can be shown: the name and color of each chip, and its words' color once chosen. */
const OUTCOMES: [Outcome, string, Color, Color][] = [
  ['ALL', 'সব', 'ink', 'surface'],
  ['CORRECT', 'সঠিক', 'teal', 'white'],
  ['WRONG', 'ভুল', 'error', 'white'],
  ['BLANK', 'খালি', 'muted', 'surface'],
];

/**
 * 'ALL' takes a question whatever its status, even none; the other codes need an exact match. With
 * the statuses CORRECT, WRONG and CORRECT the chips count 3, 2, 1 and 0.
 */
export const hasOutcome = ({ status }: JsonMap, outcome: Outcome) =>
  outcome === 'ALL' || status === outcome;

/** Whose paper it is, what to show of it, and what its colors mean. The choice stays in reach. */
export function AnswerSheetHead(props: {
  /**
   * A blank title, or one of spaces alone, leaves out the whole title bar.
   */
  title: string;
  /**
   * The full list, not the filtered one: with only the correct answers in it, the chips for wrong
   * and blank would count 0.
   */
  questions: readonly JsonMap[];
  outcome: Outcome;
  onChoose: (outcome: Outcome) => void;
}) {
  const { title, questions, outcome, onChoose } = props;
  return (
    <>
      {title.trim() && (
        <div className="answer-sheet-title">
          <ResponsiveCenter maxWidth={760} padding={[8, 12, 0, 12]}>
            <Text lines={1} heading={3} level={2}>
              {title}
            </Text>
          </ResponsiveCenter>
        </div>
      )}
      <div className="answer-filter">
        <ResponsiveCenter maxWidth={760} padding={[8, 12]}>
          <ChipRow label="কোন প্রশ্নগুলো" scroll>
            {OUTCOMES.map(([code, label, fill, color]) => (
              <Chip
                key={code}
                chosen={code === outcome}
                fill={fill}
                color={color}
                onPress={() => onChoose(code)}
              >
                {`${label} ${bn(questions.filter((item) => hasOutcome(item, code)).length)}`}
              </Chip>
            ))}
          </ChipRow>
        </ResponsiveCenter>
      </div>
      <ResponsiveCenter maxWidth={760} padding={[10, 12, 0, 12]}>
        <div className="answer-legend">
          <span data-of="right">আমার সঠিক</span>
          <span data-of="wrong">আমার ভুল</span>
          <span data-of="missed">সঠিক উত্তর</span>
        </div>
      </ResponsiveCenter>
    </>
  );
}
