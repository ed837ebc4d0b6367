import { Select } from '../../../kit/fields/select';
import type { RecordMap } from '../../../util/parse';
import { trackLabel } from '../../shared/track_label';

/** The track on whose shelf an exam stands. */
export const TrackSelect = (props: {
  label: string;
  helper?: string;
  small?: boolean;
  tracks: readonly RecordMap[];
  value: number | null;
  onChange: (trackId: number | null) => void;
  'data-key'?: string;
}) => {
  const { tracks, ...field } = props;
  return (
    <Select
      {...field}
      choices={tracks.map((track) => ({
        value: track.id as number | null,
        label: trackLabel(track),
      }))}
    />
  );
};
