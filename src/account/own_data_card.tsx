/*
 * Edits the name, email and target track of the signed-in person as a draft over the loaded
 * record. `useLoadedForm` holds the draft and the record; the track stays undefined in the draft
 * until one is picked, and `trackIn` fills the gap from the record and the categories. Drawing and
 * saving both go through `trackIn`, so what is shown and what is sent follow the same rule.
 */
import { AccountApi } from '../api/account_calls';
import { ProfileApi } from '../api/profile_calls';
import { Form } from '../kit/fields/form';
import { TextField } from '../kit/fields/text_field';
import { useLoadedForm } from '../kit/fields/use_record_form';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Card } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import type { Load } from '../kit/page/load';
import { OldContent } from '../kit/page/old_content';
import { Refusal } from '../util/failure';
import { asText, type JsonMap } from '../util/parse';
import { type Category, storedTrack } from './target_track';
import { TrackSelect } from './track_select';

interface OwnData {
  name: string;
  email: string;
  /** Undefined as long as the stored one stays: only its name may be known. */
  track: number | null | undefined;
}

interface Props {
  person: Load<JsonMap>;
  categories: Load<Category[]>;
}

/** Name, address and target track, as they are stored until the person changes them. */
export function OwnDataCard({ person, categories }: Props) {
  const form = useLoadedForm(person, {
    read: AccountApi.me,
    // The default lets a draft be made before there is a record.
    draftOf: (me = {}): OwnData => ({
      name: asText(me.name),
      email: asText(me.email),
      track: undefined,
    }),
    // Looks at the trimmed name, so spaces alone are refused, yet the draft itself keeps what was
    // typed.
    check: ({ name }) => {
      if (!name.trim()) throw new Refusal('নাম লিখুন।', 'name');
    },
  });
  const { draft, set, record: me = {} } = form;
  // Undefined and null differ here: null is a choice of no track and is kept, undefined asks
  // `storedTrack`. With `target_track_id` 9 that gives 9 even before the categories have come;
  // with only a name it stays undefined until a category knows that name.
  const trackIn = ({ track }: OwnData, me: JsonMap) =>
    track === undefined ? storedTrack(me, categories.value ?? []) : track;

  const save = async () => {
    await form.save(async (draft, me = {}) => {
      // Uses the draft and record that `form.save` passes in, which shadow those of the drawing.
      const [name, email, track] = [draft.name.trim(), draft.email.trim(), trackIn(draft, me)];
      // Null passes this check and is saved as no track. Only an unknown one stops the save,
      // before anything is sent.
      if (track === undefined) throw new Refusal('কোন পরীক্ষার প্রস্তুতি নিচ্ছেন, বেছে নিন।', 'track');
      // An emptied email goes out as null, not as an empty string.
      await ProfileApi.updateProfile({ name, email: email || null, targetTrackId: track });
    });
    showSnack('সংরক্ষণ হয়েছে');
  };

  return (
    <Card gap={14}>
      <Text heading={2}>নিজের তথ্য</Text>
      <OldContent of={form} />
      <Form onSubmit={save} gap={14}>
        <TextField
          label="নাম"
          value={draft.name}
          onChange={set('name')}
          autoComplete="name"
          autoCapitalize="words"
          data-key="name"
        />
        <TextField
          label="ইমেইল (ঐচ্ছিক)"
          value={draft.email}
          onChange={set('email')}
          autoComplete="email"
          inputMode="email"
        />
        <TrackSelect
          categories={categories}
          value={trackIn(draft, me)}
          unlisted={asText(me.target_track)}
          onChange={set('track')}
        />
        <Button submit>সংরক্ষণ করুন</Button>
      </Form>
    </Card>
  );
}
