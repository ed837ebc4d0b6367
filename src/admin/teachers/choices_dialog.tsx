import { useState } from 'react';
import { SearchBox } from '../../kit/fields/search_box';
import { Checkbox } from '../../kit/fields/switch';
import { Dialog } from '../../kit/layers/dialog';
import { Button, Spinner } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { searchMatch } from '../../util/search';
import { FailureLine, useDialogWork } from '../shared/dialogs/dialog_work';

export interface Choice {
  id: number;
  title: string;
  note?: string;
  /** What a search finds it by, besides its title. */
  found?: string;
}

interface Props {
  title: string;
  about: string;
  width: number;
  choices: readonly Choice[];
  /** Shown in place of an empty list. */
  none: string;
  /** The hint of the search field, which is shown only with this. */
  search?: string;
  chosen: readonly number[];
  /** Sends one tick, and answers what is chosen afterwards. */
  save: (id: number, on: boolean, chosen: readonly number[]) => Promise<readonly number[]>;
  close: () => void;
  /** The beginning of each row's `data-key`. */
  name: string;
}

/** A list of checkboxes. Each tick is saved at once, and shown only when the backend has accepted it. */
export function ChoicesDialog(props: Props) {
  const [chosen, setChosen] = useState(props.chosen);
  const [saving, setSaving] = useState<number | null>(null);
  const [query, setQuery] = useState('');
  const work = useDialogWork();
  const toggle = (id: number, on: boolean) =>
    work.run(async () => {
      setSaving(id);
      setChosen(await props.save(id, on, chosen));
    });
  const found = props.choices.filter(({ title, found }) =>
    searchMatch(query, [`${title} ${found ?? ''}`]),
  );
  return (
    <Dialog
      title={props.title}
      width={props.width}
      actions={
        <Button fit onPress={props.close}>
          হয়ে গেছে
        </Button>
      }
    >
      <Column gap={10}>
        <Text note>{props.about}</Text>
        {props.search && <SearchBox hint={props.search} onChange={setQuery} />}
        {props.choices.length === 0 && <Text>{props.none}</Text>}
        <Column>
          {found.map(({ id, title, note }) => {
            const isSaving = work.busy && saving === id;
            return (
              <Checkbox
                key={id}
                data-key={`${props.name}-${id}`}
                label={title}
                note={note}
                on={chosen.includes(id)}
                // The row that is being saved keeps the focus.
                disabled={work.busy && !isSaving}
                trailing={isSaving && <Spinner size={18} color="primary" />}
                onChange={(on) => toggle(id, on)}
              />
            );
          })}
        </Column>
        <FailureLine of={work} />
      </Column>
    </Dialog>
  );
}
