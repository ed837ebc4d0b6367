/*
 * Offers a question's steps as toggle buttons, and a last button that asks for any other mark in a
 * dialog. The chosen mark belongs to the parent: a press only reports through `onChange`, and the
 * pressed state follows from `mark`.
 */
import './mark_buttons.css';
import { Row } from '../../kit/look/layout';
import { usePage } from '../../kit/page/page_context';
import { asNum, type JsonMap } from '../../util/parse';
import { markText } from '../../widgets/scripts/mark_text';
import type { Grading } from '../grading/grading';
import { isSameMark, markSteps, stepText } from './mark_steps';
import { TypedMarkDialog } from './typed_mark_dialog';

interface Props {
  grading: Grading;
  question: JsonMap;
  mark: number | null;
  onChange: (mark: number) => void;
}

/** The marks that a question offers, and one more button for any other. */
export function MarkButtons({ grading, question, mark, onChange }: Props) {
  const page = usePage();
  const steps = markSteps(question);
  const most = asNum(question.marks_max) ?? 0;
  // With steps 1 and 2, a mark of 1.5 presses the last button, which then shows the mark itself. A
  // null mark presses none.
  const isOther = mark !== null && !steps.some((step) => isSameMark(mark, step));
  const type = async () => {
    // The held item is remembered before the dialog opens, because another may be held by the time
    // it closes. Without the comparison below, the typed mark could be given to the wrong item.
    // Undefined means the dialog was left without a mark, while 0 passes as one.
    const { held } = grading.state.now;
    const typed = await page.dialog<number>((close) => (
      <TypedMarkDialog most={most} mark={mark} onDone={close} />
    ));
    if (typed !== undefined && grading.state.now.held === held) onChange(typed);
  };
  return (
    <Row gap={8} wrap data-key="mark-choice">
      {steps.map((step, index) => (
        <button
          // biome-ignore lint/suspicious/noArrayIndexKey: a step is its place among them
          key={index}
          type="button"
          className="mark-button"
          aria-pressed={isSameMark(mark, step)}
          onClick={() => onChange(step)}
        >
          {stepText(step)}
        </button>
      ))}
      <button
        type="button"
        className="mark-button"
        data-other
        data-key="mark-other"
        aria-pressed={isOther}
        onClick={() => void type()}
      >
        {isOther ? markText(mark) : 'অন্য'}
      </button>
    </Row>
  );
}
