/*
 * Draws the two calendar dialogs, one for a single day and one for a range, each inside a
 * `PickerFrame`. Taps change only the dialog's own state, which the frame's heading shows; the
 * caller hears nothing until `onPick` runs, with the choice when it is confirmed and with no
 * argument when it is cancelled. Both calendars take their texts, looks and limits from the same
 * shared props, so a change there reaches both.
 */
import { longDay, MONTHS, SHORT_WEEKDAYS, shortDay, WEEKDAYS } from '../../util/dates';
import './date_dialog.css';
import { ChevronLeft, ChevronRight } from 'lucide-react';
import { useState } from 'react';
import { DayPicker, type PropsBase } from 'react-day-picker';
import { bn } from '../../util/digits';
import { clampDay, type DayRange, dayOf } from './day_range';
import { PickerFrame } from './picker_frame';

interface Limits {
  first: Date;
  last: Date;
  help?: string;
}

/**
 * `getMonth()` counts from 0, so the names must begin with January.
 */
const month = (date: Date) => `${MONTHS[date.getMonth()]} ${bn(date.getFullYear())}`;

const CALENDAR: PropsBase = {
  classNames: {
    root: 'k-calendar',
    month: 'k-month',
    month_caption: 'k-month-name',
    button_previous: 'k-icon-button',
    button_next: 'k-icon-button',
    month_grid: 'k-month-days',
    weekday: 'k-weekday',
    day: 'k-day',
    range_middle: 'k-day-between',
    range_start: 'k-day-from',
    range_end: 'k-day-to',
  },
  components: {
    Chevron: ({ orientation }) =>
      orientation === 'left' ? <ChevronLeft size={24} /> : <ChevronRight size={24} />,
  },
  formatters: {
    formatCaption: month,
    formatDay: (date) => bn(date.getDate()),
    // `getDay()` is 0 on Sunday, so the names must begin with Sunday, whatever day the week starts
    // on.
    formatWeekdayName: (date) => SHORT_WEEKDAYS[date.getDay()] ?? '',
  },
  labels: {
    labelNext: () => 'পরের মাস',
    labelPrevious: () => 'আগের মাস',
    labelGrid: month,
    labelWeekday: (date) => WEEKDAYS[date.getDay()] ?? '',
    labelDayButton: (date) => `${longDay(date)}, ${WEEKDAYS[date.getDay()]}`,
  },
  lang: 'bn',
  navLayout: 'around',
  weekStartsOn: 0,
  // Every month is equally high, so nothing below it moves.
  fixedWeeks: true,
  autoFocus: true,
};

/** What the calendars have in common: the limits, and the month that is shown first, else today's. */
function calendarProps({ first, last }: Limits, shown: Date | undefined): PropsBase {
  // The months bound how far the arrows go, and `disabled` blocks the days outside the limits
  // within those months. Both limits can be picked themselves.
  return {
    ...CALENDAR,
    defaultMonth: shown,
    startMonth: dayOf(first),
    endMonth: dayOf(last),
    disabled: { before: dayOf(first), after: dayOf(last) },
  };
}

export function DateDialog(props: Limits & { start?: Date | null; onPick: (day?: Date) => void }) {
  const { first, last, onPick } = props;
  // Read once, on opening: a later `start` changes nothing. With limits of 5 to 20 March, a start
  // on 1 March opens with the 5th picked.
  const [day, setDay] = useState(() => clampDay(props.start ?? new Date(), first, last));
  return (
    <PickerFrame
      help={props.help ?? 'তারিখ বাছুন'}
      value={longDay(day)}
      onCancel={() => onPick()}
      onDone={() => onPick(day)}
    >
      <DayPicker
        {...calendarProps(props, day)}
        mode="single"
        required
        selected={day}
        onSelect={setDay}
      />
    </PickerFrame>
  );
}

/** The first tap takes the first day, the second one the last; another one starts anew. */
export function DateRangeDialog(
  props: Limits & { start?: DayRange | null; onPick: (days?: DayRange) => void },
) {
  const { first, last, start, onPick } = props;
  // Without a start nothing is picked, and `onDone` stays undefined until there is a `from`. If
  // only `from` is there on confirming, it serves as both ends: the 7th alone gives the 7th to the
  // 7th.
  const [{ from, to }, setDays] = useState<{ from?: Date | undefined; to?: Date | undefined }>(
    () =>
      start ? { from: clampDay(start.from, first, last), to: clampDay(start.to, first, last) } : {},
  );
  // Short enough for two of them on one line of the smallest screen.
  const value = bn(`${from ? shortDay(from) : '…'} – ${to ? shortDay(to) : '…'}`);
  return (
    <PickerFrame
      help={props.help ?? 'তারিখ বাছুন'}
      value={value}
      onCancel={() => onPick()}
      onDone={from && (() => onPick({ from, to: to ?? from }))}
    >
      <DayPicker
        {...calendarProps(props, from)}
        mode="range"
        resetOnSelect
        required
        selected={from && { from, to }}
        onSelect={setDays}
      />
    </PickerFrame>
  );
}
