import type { Color } from '../../kit/look/box';
import { asText } from '../../util/parse';

const COLORS = new Map<string, Color>([
  ['RUNNING', 'green'],
  ['PAUSED', 'amber'],
  ['DONE', 'brand'],
  ['CANCELLED', 'error'],
]);

/** How a campaign stands, by its color. */
export const statusColor = (status: unknown): Color => COLORS.get(asText(status)) ?? 'grey';
