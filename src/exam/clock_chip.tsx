import { twoDigits } from '../util/dates';
import './clock_chip.css';
import { Timer } from 'lucide-react';
import { useValue } from '../kit/look/use_value';
import type { Value } from '../util/value';

/** The time left. It alone listens to the clock, so a second redraws nothing else. */
export function ClockChip({ remaining }: { remaining: Value<number> }) {
  const seconds = useValue(remaining);
  return (
    <span
      className="exam-clock"
      role="timer"
      data-time={seconds >= 300 ? 'enough' : seconds >= 60 ? 'little' : 'last'}
    >
      <Timer size={16} />
      {twoDigits(Math.floor(seconds / 60))}:{twoDigits(seconds % 60)}
    </span>
  );
}
