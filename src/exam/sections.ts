import { asInt, asList, asMap, asNum, asText } from '../util/parse';

/** A run of questions with a time of its own. */
export interface Section {
  readonly name: string;
  /** Index of its first question. */
  readonly start: number;
  readonly count: number;
  readonly seconds: number;
  /** Count and minutes as they were sent, for its heading. */
  readonly countLabel: string;
  readonly minutesLabel: string;
}

export function readSections(list: unknown): Section[] {
  let start = 0;
  return asList(list)
    .map(asMap)
    .map((section) => {
      const count = Math.trunc(asNum(section.count) ?? 0);
      const read: Section = {
        name: asText(section.name),
        start,
        count,
        seconds: (asInt(section.duration_mins) ?? 0) * 60,
        countLabel: asText(section.count),
        minutesLabel: asText(section.duration_mins),
      };
      start += count;
      return read;
    });
}

/** The section of a question; questions beyond all counts belong to the last. */
export function sectionOf(sections: readonly Section[], index: number): number {
  const found = sections.findIndex((section) => section.start + section.count > index);
  return found === -1 ? Math.max(sections.length - 1, 0) : found;
}
