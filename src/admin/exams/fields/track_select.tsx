import { Select } from '../../../kit/fields/select';
import { asText, type RecordMap } from '../../../util/parse';

/** The track on whose shelf an exam stands. */
export const TrackSelect = (props: {
  label: string;
  helper?: string;
  small?: boolean;
  tracks: readonly RecordMap[];
  value: number | null;
  onChange: (trackId: number | null) => void;
}) => {
  const { tracks, ...field } = props;
  return (
    <Select
      {...field}
      choices={tracks.map(({ id, category, name }) => ({
        value: id as number | null,
        label: `${asText(category)} — ${asText(name)}`,
      }))}
    />
  );
};
