/*
 * Holds the difficulty and the source of new questions, draws the fields for them and turns them
 * into keys of a request. The forms that use it own the draft, begun with noOrigin, and spread
 * originBody into what they send.
 */
import './origin_fields.css';
import { NumberField } from '../../../kit/fields/number_field';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import type { JsonMap } from '../../../util/parse';
import { readWhole } from '../../../util/typed_number';
import { NEW_DIFFICULTIES } from '../question/question_record';

/** How hard new questions are, and the exam that they were first asked in. */
export interface Origin {
  difficulty: string;
  source: string;
  /**
   * Kept as typed text, so that a half-written year can stand in the field. It becomes a number
   * only in originBody.
   */
  year: string;
  trackIds: readonly number[];
}

export const noOrigin = (): Origin => ({
  difficulty: 'MEDIUM',
  source: '',
  year: '',
  trackIds: [],
});

/** The keys of the request. What was left empty is left out. */
export function originBody({ difficulty, source, year, trackIds }: Origin): JsonMap {
  // Compared with null rather than tested for truth, so a year read as 0 would still be sent. A
  // year of 2019 with a blank source and no tracks gives just difficulty and source_year 2019.
  const sourceYear = readWhole(year, null);
  return {
    difficulty,
    ...(source.trim() && { source_exam: source.trim() }),
    ...(sourceYear !== null && { source_year: sourceYear }),
    ...(trackIds.length > 0 && { track_ids: trackIds }),
  };
}

interface Props {
  origin: Origin;
  /**
   * trackIds is missing from the keys because no field here edits it; the forms connect it to
   * TrackChips themselves.
   */
  set: <K extends 'difficulty' | 'source' | 'year'>(key: K) => (value: Origin[K]) => void;
  sourceLabel: string;
}

export const OriginFields = ({ origin, set, sourceLabel }: Props) => (
  <div className="origin-fields">
    <div>
      <Select
        label="কঠিনতা"
        choices={NEW_DIFFICULTIES}
        value={origin.difficulty}
        onChange={set('difficulty')}
      />
      <TextField label={sourceLabel} value={origin.source} onChange={set('source')} />
      <NumberField label="সাল" value={origin.year} onChange={set('year')} />
    </div>
  </div>
);
