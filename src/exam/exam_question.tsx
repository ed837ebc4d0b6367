/*
 * Draws one question of an exam as a card: its number and stem, the answers as rows or bubbles,
 * and a foot with notes, a report button and a mark button. The card holds no answers itself; taps
 * go up through `onPick` and `onMark`, and the result comes back down in `state`. Whether a tap is
 * taken is decided here by passing a handler or `undefined` to the buttons.
 */
import './exam_question.css';
import { Bookmark, Flag, Lock } from 'lucide-react';
import { type ReactNode, useDeferredValue } from 'react';
import { Apart } from '../kit/page/crash_card';
import { usePage } from '../kit/page/page_context';
import { RichLine } from '../question_text/rich_text';
import { ReportSheet } from '../widgets/help/report_sheet';
import { OptionButton } from '../widgets/questions/option_button';
import type { CardState } from './answers';
import type { Option, Question } from './questions';

/** How a card offers its answers. */
export type Look = 'rows' | 'bubbles';

/**
 * `editable` and `closed` differ in what is shown: a card that isn't editable loses its mark
 * button and says that the section is shut, while a closed one keeps the button without a handler.
 */
export interface ExamQuestionProps {
  index: number;
  question: Question;
  examEventId: number;
  state: CardState;
  /** Null while the card waits for its turn to be drawn. */
  look: Look | null;
  /** False in a section that is over or has not begun. */
  editable: boolean;
  /** True while no answers or marks are taken, though the section is the current one. */
  closed: boolean;
  onPick: (index: number, option: Option) => void;
  onMark: (index: number) => void;
}

/**
 * The outer `article` is there even while `look` is null, so the card keeps its place, its name
 * and its `data-at` before its content is drawn. The data attributes use `|| undefined` because
 * React then leaves them out, where false would be written as the text "false".
 */
export function ExamQuestion(props: ExamQuestionProps) {
  const { index, look, editable } = props;
  // A tap first shows on the chosen row and in the card's color; the rest may be drawn later.
  const settled = useDeferredValue(props.state);
  return (
    <article
      className="exam-card"
      // The browser skips the content of cards off screen, so the card needs a name of its own.
      aria-label={`প্রশ্ন ${index + 1}`}
      tabIndex={-1}
      data-at={index}
      data-marked={props.state.marked || undefined}
      data-shut={!editable || undefined}
      data-closed={(editable && props.closed) || undefined}
    >
      <div className="exam-sheet">
        {look && (
          <Apart>
            <div className="exam-head">
              <span className="exam-number">{index + 1}</span>
              <RichLine text={props.question.stem} size={16} weight={600} height={1.35} grow />
            </div>
            <Answers {...props} look={look} isAnswered={settled.chosen !== null} />
            <Foot {...props} state={settled} />
          </Apart>
        )}
      </div>
    </article>
  );
}

/**
 * `state` is the current one, so the chosen row shows at once, while `isAnswered` comes from the
 * deferred state and takes the handlers away when that catches up.
 */
function Answers(props: ExamQuestionProps & { look: Look; isAnswered: boolean }) {
  const { index, question, state, look, onPick } = props;
  // A question without an id can't be answered, whatever the section allows.
  const canPick =
    props.editable && !props.closed && !props.isAnswered && props.question.id !== null;
  return (
    <div className={`exam-${look}`}>
      {question.options.map((option, place) => {
        // The check for null is needed: before an answer `state.chosen` is null as well, and each
        // option without an id would look chosen.
        const answer = {
          chosen: option.id !== null && option.id === state.chosen,
          onPress: canPick ? () => onPick(index, option) : undefined,
        };
        return look === 'rows' ? (
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          <OptionButton key={place} text={option.text} {...answer}>
            {answer.chosen && <Lock size={16} />}
          </OptionButton>
        ) : (
          // biome-ignore lint/suspicious/noArrayIndexKey: options stay in their places
          <OmrBubble key={place} label={OMR_LABELS[place] ?? String(place + 1)} {...answer} />
        );
      })}
    </div>
  );
}

/**
 * Bubbles show a letter instead of the option's text. Past the tenth the number is used, so place
 * 10 becomes "11".
 */
const OMR_LABELS = ['ক', 'খ', 'গ', 'ঘ', 'ঙ', 'চ', 'ছ', 'জ', 'ঝ', 'ঞ'];

interface AnswerProps {
  chosen: boolean;
  onPress: (() => void) | undefined;
}

/**
 * `aria-disabled` rather than `disabled` keeps the bubble focusable, so a screen reader can still
 * reach it and tell which one is pressed.
 */
const OmrBubble = ({ label, chosen, onPress }: AnswerProps & { label: string }) => (
  <button
    type="button"
    className="exam-bubble"
    aria-pressed={chosen}
    aria-disabled={!onPress || undefined}
    onClick={onPress}
  >
    {label}
  </button>
);

/**
 * Gets the deferred state, so the note on a final answer and the look of the mark button may
 * follow a moment after the card's own color.
 */
function Foot(props: ExamQuestionProps) {
  const { index, question, examEventId, state, editable, onMark } = props;
  const page = usePage();
  const number = index + 1;
  const report = () =>
    void ReportSheet.open(page, 'exam', {
      category: 'QUESTION',
      questionId: question.id ?? undefined,
      examEventId,
      presetSubject: `প্রশ্ন ${number}`,
    });
  // At most one of the two notes appears, as the first needs a card that isn't editable and the
  // second one that is. Reporting stays possible in a shut section, but needs a question with an
  // id.
  return (
    <div className="exam-foot">
      {!editable && <LockNote>এই সেকশন এখন বন্ধ</LockNote>}
      {editable && state.chosen !== null && <LockNote>উত্তর চূড়ান্ত হয়েছে</LockNote>}
      <span className="exam-chips">
        {question.id !== null && <ReportChip onPress={report} />}
        {editable && (
          <MarkChip
            marked={state.marked}
            onPress={props.closed ? undefined : () => onMark(index)}
          />
        )}
      </span>
    </div>
  );
}

function LockNote({ children }: { children: ReactNode }) {
  return (
    <span className="exam-note">
      <Lock size={13} />
      {children}
    </span>
  );
}

function ReportChip({ onPress }: { onPress: () => void }) {
  return (
    <button type="button" className="exam-chip" onClick={onPress}>
      <Flag size={14} />
      রিপোর্ট
    </button>
  );
}

/**
 * The visible label tells the present state, while `title` tells what a tap will do, so the two
 * read as opposites.
 */
function MarkChip({ marked, onPress }: { marked: boolean; onPress: (() => void) | undefined }) {
  return (
    <button
      type="button"
      className="exam-chip exam-mark"
      title={marked ? 'বাকি-চিহ্ন তুলে নিন' : 'বাকি হিসেবে চিহ্নিত করুন'}
      aria-disabled={!onPress || undefined}
      onClick={onPress}
    >
      <Bookmark size={14} fill={marked ? 'currentColor' : 'none'} />
      {marked ? 'বাকি রাখা হয়েছে' : 'বাকি রাখুন'}
    </button>
  );
}
