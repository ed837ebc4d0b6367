import { QuestionsDeskApi } from '../../../api/desks/questions_calls';
import { MultiChips } from '../../../kit/fields/chips';
import { Column } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { asRecords } from '../../../util/parse';
import { SharedList } from '../../shared/shared_list';
import { trackLabel } from '../../shared/track_label';

interface Props {
  /** The ids of the chosen tracks, which the owner keeps. */
  selected: readonly number[];
  onChanged: (trackIds: number[]) => void;
}

/** The list is shared, as several forms of a page show it. */
const Tracks = new SharedList(async () => asRecords(await QuestionsDeskApi.adminTracks()));

const LABEL = 'কোন পরীক্ষার জন্য (ঐচ্ছিক — একাধিক বাছা যায়)';

/** Chooses the job exams that questions are for. Nothing is shown until they have been loaded. */
export function TrackChips({ selected, onChanged }: Props) {
  const { value: tracks = [] } = useLoad(Tracks.load, []);
  if (tracks.length === 0) return null;
  return (
    <Column gap={8}>
      <Text size={13}>{LABEL}</Text>
      <MultiChips
        label={LABEL}
        choices={tracks.map((track) => ({ value: track.id, label: trackLabel(track) }))}
        values={selected}
        onChange={onChanged}
      />
    </Column>
  );
}
