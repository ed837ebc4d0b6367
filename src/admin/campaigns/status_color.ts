import type { Colour } from '../../kit/look/box';
import { asText } from '../../util/parse';

const COLOURS = new Map<string, Colour>([
  ['RUNNING', 'green'],
  ['PAUSED', 'amber'],
  ['DONE', 'brand'],
  ['CANCELLED', 'error'],
]);

/** How a campaign stands, by its colour. */
export const statusColour = (status: unknown): Colour => COLOURS.get(asText(status)) ?? 'grey';
