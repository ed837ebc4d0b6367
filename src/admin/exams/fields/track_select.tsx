import { Select } from '../../../kit/fields/select';
import { asText, type RecordMap } from '../../../util/parse';
import { trackLabel } from '../../shared/track_label';

/** The track on whose shelf an exam stands. */
export const TrackSelect = (props: {
  label: string;
  helper?: string;
  small?: boolean;
  /** Without the category before the track's name, where there is no room for both. */
  nameOnly?: boolean;
  tracks: readonly RecordMap[];
  value: number | null;
  onChange: (trackId: number | null) => void;
  'data-key'?: string;
}) => {
  const { tracks, nameOnly, ...field } = props;
  return (
    <Select
      {...field}
      choices={tracks.map((track) => ({
        value: track.id as number | null,
        label: nameOnly ? asText(track.name) : trackLabel(track),
      }))}
    />
  );
};
