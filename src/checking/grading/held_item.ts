import type { InkedPage } from '../../ink/model/inked_page';
import { asFlag, asId, asMap, type JsonMap } from '../../util/parse';

/** What lies open before the teacher. Another item is another object, also when it is the same script. */
export interface HeldItem {
  /** As a React key: what is entered for one item ends with it. */
  readonly turn: number;
  readonly is: 'answer' | 'script';
  readonly record: JsonMap;
  readonly pages: readonly InkedPage[];
}

/** The id of the script that an item belongs to. */
export const scriptIdOf = ({ is, record }: Pick<HeldItem, 'is' | 'record'>): number =>
  asId(is === 'answer' ? record.submission_id : asMap(record.submission).id) ?? 0;

/** The whole script, or a part of it, gets one total. */
export const isTotal = (held: HeldItem | null): boolean =>
  held?.is === 'script' && asFlag(held.record.total_mode);
