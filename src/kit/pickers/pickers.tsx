import type { ReactNode } from 'react';
import type { TimeOfDay } from '../../util/dates';
import { Dialog } from '../layers/dialog';
import { Button } from '../look/button';
import { loadCode } from '../page/lazy_code';
import { Loaded, useLoad } from '../page/load';
import type { PageRoute } from '../page/navigator';
import { atTime, type DayRange, reaching, timeOf } from './day_range';

type Pickers = typeof import('./picker_dialogs');

let pickers: Pickers | null = null;

/** Fetches the pickers' code, which is not there at the start; ahead, where the next tap needs it. */
export async function loadPickers(): Promise<Pickers> {
  pickers ??= await loadCode(() => import('./picker_dialogs'));
  return pickers;
}

interface DayLimits {
  first: Date;
  last: Date;
  /** The line above the calendar: what the day is for. */
  help?: string;
}

interface DayAsked extends DayLimits {
  /** The value there is. It can be picked again, also where it lies outside of the limits. */
  stored?: Date | null;
  /** Where the calendar opens without one; outside the limits, on the nearest day inside. */
  start?: Date | null;
}

/**
 * Lets the person pick a day. Resolves with its beginning in local time, or with nothing when the
 * picker was dismissed, which says nothing about the value there was.
 */
export function pickDate(page: PageRoute, asked: DayAsked): Promise<Date | undefined> {
  const { stored, ...rest } = asked;
  const options = stored ? { ...reaching(rest, stored), start: stored } : rest;
  return open<Date>(page, options.help, (all, close) => (
    <all.DateDialog {...options} onPick={close} />
  ));
}

/**
 * Lets the person pick a day, and then a time of it. Resolves with nothing when the day was dismissed;
 * what a dismissed time means, each place says itself.
 */
export async function pickMoment(
  page: PageRoute,
  asked: DayAsked & {
    /** Where the clock opens without a stored moment; else at the start's time, or now. */
    startTime?: TimeOfDay;
    timeHelp?: string;
    /** This time of the picked day, the time where the clock had opened, or nothing picked. */
    dismissedTime: TimeOfDay | 'kept' | 'nothing';
  },
): Promise<Date | undefined> {
  const { startTime, timeHelp, dismissedTime, ...day } = asked;
  const picked = await pickDate(page, day);
  if (!picked) return undefined;
  const opened = day.stored ? timeOf(day.stored) : (startTime ?? timeOf(day.start ?? new Date()));
  const time = await pickTime(page, { start: opened, help: timeHelp });
  // With the page the clock went too: nobody has dismissed it.
  if (!page.shown) return undefined;
  if (time) return atTime(picked, time);
  if (dismissedTime === 'nothing') return undefined;
  return atTime(picked, dismissedTime === 'kept' ? opened : dismissedTime);
}

/** Asks for the days from one to another, both included. */
export function pickDateRange(
  page: PageRoute,
  options: DayLimits & { start?: DayRange | null },
): Promise<DayRange | undefined> {
  return open<DayRange>(page, options.help, (all, close) => (
    <all.DateRangeDialog {...options} onPick={close} />
  ));
}

export function pickTime(
  page: PageRoute,
  options: { start: TimeOfDay; help?: string },
): Promise<TimeOfDay | undefined> {
  return open<TimeOfDay>(page, options.help, (all, close) => (
    <all.TimeDialog {...options} onPick={close} />
  ));
}

function open<T>(
  page: PageRoute,
  label: string | undefined,
  draw: (all: Pickers, close: (answer?: T) => void) => ReactNode,
): Promise<T | undefined> {
  const ready = pickers;
  return page.dialog<T>(
    (close) =>
      ready ? draw(ready, close) : <Coming onCancel={close}>{(all) => draw(all, close)}</Coming>,
    { label },
  );
}

/** Stands in the picker's place while its code is on the way, and offers to try again. */
function Coming(props: { onCancel: () => void; children: (all: Pickers) => ReactNode }) {
  const code = useLoad(loadPickers, [], { again: 'never' });
  if (code.value) return props.children(code.value);
  return (
    <Dialog
      width={360}
      actions={
        <Button kind="text" color="muted" onPress={() => props.onCancel()}>
          বাতিল
        </Button>
      }
    >
      <Loaded of={code}>{() => null}</Loaded>
    </Dialog>
  );
}
