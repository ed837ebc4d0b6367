import { Select } from '../kit/fields/select';
import type { MenuEntry } from '../kit/layers/menu';
import { Button } from '../kit/look/button';
import { Column, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import type { Load } from '../kit/page/load';
import { errorMessage } from '../util/failure';
import type { Category } from './target_track';

/** What one prepares for: the tracks under their categories' names, or none of them. */
export function TrackSelect(props: {
  categories: Load<Category[]>;
  /** Undefined while it has to be chosen. */
  value: number | null | undefined;
  /** The chosen track's name where the list does not hold it. */
  unlisted: string;
  onChange: (track: number | null) => void;
}) {
  const { state, value, reload } = props.categories;
  // A category's name stands in the list as an entry that can't be chosen.
  const choices: MenuEntry<number | null | string | undefined>[] = [
    { value: null, label: 'বেছে নিইনি' },
  ];
  for (const { name, tracks } of value ?? []) {
    if (tracks.length === 0) continue;
    const heading = (
      <Text size={13} weight={600}>
        {name}
      </Text>
    );
    choices.push({ value: name, label: heading, disabled: true });
    for (const track of tracks) choices.push({ value: track.id, label: track.name });
  }
  return (
    <Column gap={4}>
      <Select
        label="টার্গেট পরীক্ষা"
        choices={choices}
        value={props.value}
        unlisted={props.unlisted}
        onChange={(track) => {
          if (typeof track !== 'string' && track !== undefined) props.onChange(track);
        }}
        data-key="track"
      />
      {state.is === 'failed' && (
        <Row gap={8} padding={[0, 0, 0, 14]}>
          <Text size={12} color="error" grow>
            {errorMessage(state.failure)}
          </Text>
          <Button kind="text" onPress={() => reload()}>
            আবার চেষ্টা
          </Button>
        </Row>
      )}
    </Column>
  );
}
