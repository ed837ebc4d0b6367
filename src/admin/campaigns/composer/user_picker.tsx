/*
 * Searches for people and collects those who are ticked, in two lists kept apart: the rows of the
 * last search, held by useLoad, and the chosen people, held in local state. Typing changes the
 * query at once but reloads the rows only after a pause. Checkboxes and chips both edit the chosen
 * list by id, so a new search never touches it. The confirming button hands that list to the
 * layer, while cancelling closes without a value.
 */
import './user_picker.css';
import { useContext, useEffect, useRef, useState } from 'react';
import { CampaignsDeskApi } from '../../../api/desks/campaigns_calls';
import { Chip, ChipRow } from '../../../kit/fields/chips';
import { SearchField } from '../../../kit/fields/search_box';
import { Checkbox } from '../../../kit/fields/switch';
import { CancelButton } from '../../../kit/layers/cancel_button';
import { Dialog } from '../../../kit/layers/dialog';
import { Button, Spinner } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Pill } from '../../../kit/look/pill';
import { Text } from '../../../kit/look/text';
import { useLoad } from '../../../kit/page/load';
import { LayerContext } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { bn } from '../../../util/digits';
import { errorMessage } from '../../../util/failure';
import { asFlag, asRecords, asText, type RecordMap } from '../../../util/parse';
import { CLOSE_UNSAVED } from '../../shared/dialogs/close_unsaved';

/** How long nothing must have been typed before the search starts, in milliseconds. */
const PAUSE = 300;

/**
 * A failed search becomes an ordinary value of this shape and not a rejected load. That is how its
 * message can stand above the rows of the search before.
 */
interface Found {
  rows: readonly RecordMap[];
  /** Why the last search has failed; what was found before it stands on. */
  error: string;
}

/**
 * Chooses people to be left out of a campaign. Closes with all who are chosen, also those whom the last
 * search doesn't show.
 */
export function UserPicker({ selected }: { selected: readonly RecordMap[] }) {
  // The assertion holds only inside a layer: the picker has to be opened as a dialog, never placed
  // straight into a page.
  const layer = useContext(LayerContext)!;
  // The prop is only the starting point. A later change of it doesn't alter what is chosen here.
  const [chosen, setChosen] = useState(selected);
  // Holds the text just as it was typed, so that the field keeps its blanks; they are trimmed only
  // for the request.
  const [query, setQuery] = useState('');
  // biome-ignore lint/correctness/useExhaustiveDependencies: it is asked anew once nobody types
  const found = useLoad(
    (known: Found | undefined) =>
      CampaignsDeskApi.adminSmsCampaignUserSearch(query.trim()).then(
        ({ rows }): Found => ({ rows: asRecords(rows), error: '' }),
        (failure): Found => ({ rows: known?.rows ?? [], error: errorMessage(failure) }),
      ),
    [],
    { again: 'never' },
  );
  const timer = useRef(0);
  // Stops a waiting search when the picker goes away, so that no reload starts for a closed
  // dialog.
  useEffect(() => () => clearTimeout(timer.current), []);
  const type = (text: string) => {
    setQuery(text);
    // Each key press starts the pause over. With keys at 0, 100 and 200 ms, the first two timers
    // are dropped and one search starts at about 500 ms.
    clearTimeout(timer.current);
    timer.current = window.setTimeout(() => void found.reload(), PAUSE);
  };
  // Compares the arrays themselves, not their members. Each edit makes a new array, so ticking
  // somebody and unticking them again still counts as unsaved. The caller has to pass the same
  // array on each render, or an untouched picker would count as changed.
  useUnsaved(chosen !== selected, CLOSE_UNSAVED);
  // Adding goes through this as well: the person is first taken out and then put at the end, so
  // nobody is in the list twice.
  const without = (id: number) => chosen.filter((person) => person.id !== id);
  // Before the first answer there is no value, and the rows are empty. The text that nobody was
  // found therefore also waits until the search isn't busy.
  const { rows = [], error = '' } = found.value ?? {};

  return (
    <Dialog
      title={`বাদ দেওয়ার তালিকা · ${bn(chosen.length)} জন`}
      width={460}
      actions={
        <>
          {chosen.length > 0 && (
            <Button kind="text" color="error" fit onPress={() => setChosen([])}>
              সব খালি
            </Button>
          )}
          <CancelButton label="থাক" onPress={() => layer.close()} />
          <Button fit onPress={() => layer.close(chosen)}>
            {`${bn(chosen.length)} জন বাদ রাখুন`}
          </Button>
        </>
      }
    >
      <Column gap={10} height="62vh">
        <SearchField
          autoFocus
          hint="নাম বা মোবাইল নম্বর দিয়ে খুঁজুন"
          value={query}
          onChange={type}
          trailing={found.busy && <Spinner size={16} />}
        />
        {chosen.length > 0 && (
          <ChipRow label="বাছা আছে" scroll>
            {chosen.map((person) => (
              <Chip key={person.id} onRemove={() => setChosen(without(person.id))}>
                {bn(asText(person.mobile))}
              </Chip>
            ))}
          </ChipRow>
        )}
        {error && <Text size={13} color="error">{`⚠️ ${error}`}</Text>}
        <div className="user-picker-rows">
          {rows.map((person) => (
            <Checkbox
              key={person.id}
              label={asText(person.name).trim() || 'নাম নেই'}
              note={<About person={person} />}
              on={chosen.some(({ id }) => id === person.id)}
              onChange={(on) =>
                setChosen(on ? [...without(person.id), person] : without(person.id))
              }
            />
          ))}
          {rows.length === 0 && !found.busy && (
            <Box padding={24}>
              <Text align="center" color="muted">
                কাউকে পাওয়া গেল না।
              </Text>
            </Box>
          )}
        </div>
      </Column>
    </Dialog>
  );
}

/**
 * The number is shown beside the name since names may be missing or alike; the two pills appear
 * only where their flag is set.
 */
const About = ({ person }: { person: RecordMap }) => (
  <Row gap={6} wrap>
    {bn(asText(person.mobile))}
    {asFlag(person.bought) && <Pill color="green">কোর্স কিনেছেন</Pill>}
    {asFlag(person.premium) && <Pill color="brand">প্রিমিয়াম</Pill>}
  </Row>
);
