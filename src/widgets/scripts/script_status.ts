/*
 * Sorts scripts by their status: whether one still waits to be checked, and which icon and color
 * show its state.
 */
import { CircleCheckBig, Hourglass, type LucideIcon, Megaphone, RotateCcw } from 'lucide-react';
import type { Color } from '../../kit/look/box';
import { asFlag, asText, type JsonMap } from '../../util/parse';

/**
 * Asked only for a row without an "open" key; where there is one, its flag decides alone.
 */
const WAITING = ['SUBMITTED', 'READING', 'READY', 'CHECKING'];

/** Whether the script still waits to be checked. */
export const isOpenScript = (row: JsonMap): boolean =>
  'open' in row ? asFlag(row.open) : WAITING.includes(asText(row.status));

/**
 * A status that has no entry, "READY" for instance, gets the orange hourglass.
 */
const LOOKS = new Map<string, readonly [icon: LucideIcon, color: Color]>([
  ['CHECKED', [CircleCheckBig, 'green']],
  ['PUBLISHED', [Megaphone, 'primary']],
  ['RETURNED', [RotateCcw, 'error']],
]);

/** How a script's state looks. */
export const statusLook = (status: string): readonly [icon: LucideIcon, color: Color] =>
  LOOKS.get(status) ?? [Hourglass, 'orange'];
