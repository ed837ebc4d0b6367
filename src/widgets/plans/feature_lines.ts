import { asText } from '../../util/parse';

const MARKER = /^([✓✔•*\-–—]|[০-৯0-9]+\s*[।.)])\s*/;

/** What a plan offers, line by line, as its description lists it: without marks and numbers. */
export const featureLines = (description: unknown): string[] =>
  asText(description)
    .split('\n')
    .map((line) => line.trim().replace(MARKER, '').trim())
    .filter(Boolean);
