import { useState } from 'react';
import { ProfileApi } from '../api/profile_calls';
import { Form } from '../kit/fields/form';
import { TextField } from '../kit/fields/text_field';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Card } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import type { Load } from '../kit/page/load';
import { Refusal } from '../util/failure';
import { asText, type JsonMap } from '../util/parse';
import { type Category, storedTrack } from './target_track';
import { TrackSelect } from './track_select';

/** Name, address and target track, as they are stored until the person changes them. */
export function OwnDataCard({
  me,
  categories,
  onSaved,
}: {
  me: JsonMap;
  categories: Load<Category[]>;
  /** Loads the stored account again. */
  onSaved: () => Promise<void>;
}) {
  const [edits, setEdits] = useState<{ name?: string; email?: string; track?: number | null }>({});
  const known = categories.value ?? [];
  const { name, email, track } = {
    name: asText(me.name),
    email: asText(me.email),
    track: storedTrack(me, known),
    ...edits,
  };

  const save = async () => {
    if (!name.trim()) throw new Refusal('নাম লিখুন।', 'name');
    if (track === undefined) throw new Refusal('কোন পরীক্ষার প্রস্তুতি নিচ্ছেন, বেছে নিন।', 'track');
    const profile = { name: name.trim(), email: email.trim() || null, targetTrackId: track };
    await ProfileApi.updateProfile(profile);
    showSnack('সংরক্ষণ হয়েছে');
    await onSaved();
    // What was typed meanwhile stays.
    setEdits((now) => (now === edits ? {} : now));
  };

  return (
    <Card gap={14}>
      <Text heading={2}>নিজের তথ্য</Text>
      <Form onSubmit={save} gap={14}>
        <TextField
          label="নাম"
          value={name}
          onChange={(name) => setEdits({ ...edits, name })}
          autoComplete="name"
          autoCapitalize="words"
          data-key="name"
        />
        <TextField
          label="ইমেইল (ঐচ্ছিক)"
          value={email}
          onChange={(email) => setEdits({ ...edits, email })}
          autoComplete="email"
          inputMode="email"
        />
        <TrackSelect
          categories={categories}
          value={track}
          unlisted={asText(me.target_track)}
          onChange={(track) => setEdits({ ...edits, track })}
        />
        <Button submit>সংরক্ষণ করুন</Button>
      </Form>
    </Card>
  );
}
