/*
 * Shows a running countdown for a written exam and tells the page when its times pass. Each
 * second, and when the page becomes visible, the backend's time is worked out from the steady
 * clock plus `ahead`. That one number goes two ways: into state, from which the phase, title and
 * remaining time are drawn, and into a watch that calls the page's handlers.
 */
import './clock_bar.css';
import { Timer, Upload } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { onVisible } from '../../device/life_cycle';
import { steadyNow } from '../../device/steady_clock';
import { type Color, tone } from '../../kit/look/box';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { bn } from '../../util/digits';
import type { WrittenTimes } from '../written_record';
import { ClockWatch, clockText, phaseAt, type WrittenPhase } from './written_clock';

interface Props {
  times: WrittenTimes;
  /** The backend's clock minus the steady one. */
  ahead: number;
  hasPages: boolean;
  /** The writing goes on at its last second, while it is asked whether there is more time. */
  ending: boolean;
  /** One line, over the question paper. */
  compact?: boolean;
  /**
   * Can come again: if a new `ahead` sets the time back before the end, the end is crossed a
   * second time.
   */
  onWritingEnd?: () => unknown;
  /**
   * Called once per clock at most, and only when more than two seconds have passed since the
   * deadline; the title says "over" from the deadline on.
   */
  onDeadline?: () => unknown;
}

const COLOURS: Record<WrittenPhase, Color> = {
  writing: 'primary',
  upload: 'orange',
  over: 'muted',
};

const TITLES: Record<WrittenPhase, string> = {
  writing: 'পরীক্ষা চলছে — শেষ হতে বাকি',
  upload: 'লেখার সময় শেষ — খাতার ছবি জমা দিন',
  over: 'খাতা জমার সময় শেষ',
};

/**
 * From here on the text has an hour part, ১:০০:০০ instead of ৫৯:৫৯, and the output is marked as
 * long.
 */
const HOUR = 3_600_000;

/** What is left of the writing, then of the time for photos. Other times make a new clock. */
export const ClockBar = (props: Props) => (
  <Clock
    key={`${props.times.endsAt.toISOString()}-${props.times.deadline.toISOString()}`}
    {...props}
  />
);

/**
 * Kept apart from its wrapper so that a changed end or deadline remounts it, with a fresh time and
 * a fresh watch.
 */
function Clock(props: Props) {
  const { times, ahead, hasPages, ending, compact, onWritingEnd, onDeadline } = props;
  const [now, setNow] = useState(() => steadyNow() + ahead);
  // Held in state for the clock's whole life: a watch made at each render would start at the
  // current time and never see a moment being crossed.
  const [watch] = useState(() => new ClockWatch(times, now));
  // The clock is read anew each time: a phone that slept has missed seconds.
  const tick = useEffectEvent(() => {
    const time = steadyNow() + ahead;
    setNow(time);
    watch.look(time, {
      writingEnded: () => onWritingEnd?.(),
      deadlinePassed: () => onDeadline?.(),
    });
  });
  // The effect runs once per mount; `tick` is an effect event, so it still sees the newest `ahead`
  // and handlers.
  useEffect(() => {
    const timer = setInterval(() => tick(), 1000);
    const stop = onVisible(() => tick());
    return () => {
      clearInterval(timer);
      stop();
    };
  }, []);

  // One millisecond before the end is still "writing". Capped there, `left` is 1 and the clock
  // stands at ০০:০০ until `ending` is lifted; a deadline that lies earlier still shows as over.
  const lastMoment = times.endsAt.getTime() - 1;
  const { phase, left } = phaseAt(ending ? Math.min(now, lastMoment) : now, times);
  const Icon = phase === 'writing' ? Timer : Upload;
  const more = compact ? '' : hint(phase, times.graceMins, hasPages);
  return (
    <div
      className="written-clock"
      style={tone(COLOURS[phase])}
      data-compact={compact || undefined}
      data-key="written-clock"
    >
      <ResponsiveCenter maxWidth={760} padding={[compact ? 0 : 8, 16]}>
        <Row gap={12} minHeight={compact ? 50 : undefined}>
          <Icon size={compact ? 20 : 24} />
          <Column grow gap={1}>
            <Text weight={700} size={compact ? 14 : 14.5} lines={compact ? 1 : undefined}>
              {TITLES[phase]}
            </Text>
            {more && (
              <Text note size={12.5} height={1.45}>
                {more}
              </Text>
            )}
          </Column>
          {phase !== 'over' && (
            <output
              aria-live="off"
              data-long={left >= HOUR || undefined}
              data-key="written-clock-left"
            >
              {clockText(left)}
            </output>
          )}
        </Row>
      </ResponsiveCenter>
    </div>
  );
}

function hint(phase: WrittenPhase, graceMins: number, hasPages: boolean): string {
  if (phase === 'over') return '';
  if (phase === 'writing') {
    return `তারপর খাতার ছবি জমা দিতে আরও ${bn(graceMins)} মিনিট। আগেই শেষ হলে এখনই জমা দিতে পারেন।`;
  }
  return hasPages
    ? 'নিচে "খাতা জমা দিন" চাপুন। না চাপলেও সময় শেষে দেওয়া ছবিগুলো নিজে থেকে জমা হবে।'
    : 'এখনই খাতার পাতাগুলোর ছবি তুলে জমা দিন।';
}
