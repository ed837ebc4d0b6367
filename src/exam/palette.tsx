import './palette.css';
import { useDeferredValue, useEffect, useRef } from 'react';
import { useValue } from '../kit/look/use_value';
import { moveFocus } from '../kit/page/move_focus';
import type { Value } from '../util/value';
import type { Answers, CardState } from './answers';
import { followQuestions, followWheel } from './palette_strip';

/** No more cells than this can be seen at first. */
const IN_SIGHT = 50;

interface PaletteProps {
  answers: Answers;
  onJump: (index: number) => void;
}

/** All questions by number: what is answered, what is marked, and the way to each. */
export function Palette({ answers, onJump }: PaletteProps) {
  // The others follow when the page is there.
  const drawn = useDeferredValue(answers.cards.length, IN_SIGHT);
  const strip = useRef<HTMLDivElement>(null);
  useEffect(() => followQuestions(strip.current!), []);
  useEffect(() => followWheel(strip.current!), []);
  return (
    <div
      ref={strip}
      className="exam-palette"
      role="toolbar"
      aria-label="প্রশ্ন"
      onKeyDown={moveFocus}
    >
      {answers.cards.slice(0, drawn).map((card, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a question is known by its place
        <Cell key={index} index={index} card={card} onJump={onJump} />
      ))}
    </div>
  );
}

function Cell(props: { index: number; card: Value<CardState>; onJump: (index: number) => void }) {
  const { index, card, onJump } = props;
  // The card that was tapped is drawn first: the student waits for that.
  const { marked, chosen } = useDeferredValue(useValue(card));
  const state = marked ? 'marked' : chosen === null ? undefined : 'answered';
  return (
    <button
      type="button"
      className="exam-cell"
      aria-label={`প্রশ্ন ${index + 1}${state ? `, ${STATE_WORDS[state]}` : ''}`}
      tabIndex={index === 0 ? 0 : -1}
      data-state={state}
      onClick={() => onJump(index)}
    >
      {index + 1}
    </button>
  );
}

const STATE_WORDS = { marked: 'বাকি রাখা হয়েছে', answered: 'উত্তর চূড়ান্ত হয়েছে' };
