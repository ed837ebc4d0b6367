/*
 * Holds the draft of a new course, checks its title and sends it as a request that guards against
 * creating the course twice. Success can arrive in two ways, by the awaited send or by the
 * callback given to useSureRequest, and both end in `created`. That function resets the draft and
 * reports the success.
 */
import { Plus } from 'lucide-react';
import { useState } from 'react';
import { Form } from '../../../kit/fields/form';
import { NumberField } from '../../../kit/fields/number_field';
import { Select } from '../../../kit/fields/select';
import { TextField } from '../../../kit/fields/text_field';
import { useDraft } from '../../../kit/fields/use_draft';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Box, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import type { Load } from '../../../kit/page/load';
import { usePage } from '../../../kit/page/page_context';
import { useUnsaved } from '../../../kit/page/unsaved';
import { Refusal } from '../../../util/failure';
import type { RecordMap } from '../../../util/parse';
import { PartFailure } from '../../shared/part_failure';
import { trackChoices } from '../record/track_choices';
import { courseCreation, type NewCourse, newCourse, newCourseBody } from './new_course';

/** Puts a new course on sale; the rest of what it costs and holds is set later. */
export function NewCourseForm(props: { tracks: Load<RecordMap[]>; courses: Load<RecordMap[]> }) {
  const page = usePage();
  const { tracks, courses } = props;
  const [draft, set, reset] = useDraft(newCourse);
  // The draft as last submitted. The callback of useSureRequest reads it from here, as the fields
  // may have been typed in since.
  const [sent, setSent] = useState(draft);
  // Hands reset the values that were sent, not those now in the fields; trackId is not among them.
  // The snack is left out where the page is no longer shown.
  const created = ({ title, description, price }: NewCourse) => {
    reset({ title, description, price });
    if (page.shown) showSnack('কোর্স তৈরি হয়েছে');
  };
  const creation = useSureRequest('new course', courseCreation, () => created(sent), courses.value);
  // Only a title or description counts as unsaved work. A changed price or track, or mere spaces,
  // does not.
  useUnsaved(Boolean(draft.title.trim() || draft.description.trim()));

  const create = async () => {
    // Thrown before anything is remembered or sent. The second argument matches the data-key of
    // the title field.
    if (!draft.title.trim()) throw new Refusal('কোর্সের নাম দিন', 'title');
    // Must come before the send, so that `sent` belongs to this attempt when its outcome arrives.
    // If the send throws, `created` is skipped and the draft keeps its text.
    setSent(draft);
    await creation.send(newCourseBody(draft));
    created(draft);
  };

  // Until the tracks are loaded the select gets an empty list, yet the form still works, as a
  // course needs no track.
  return (
    <Form onSubmit={create} gap={12}>
      <Column gap={2}>
        <Text heading={2}>নতুন কোর্স / পরীক্ষার প্যাকেজ</Text>
        <Text note>
          যেমন: Bangladesh Bank AD (Stat) — Model Test। এর ভেতরে যত খুশি পরীক্ষা রাখা যাবে।
        </Text>
      </Column>
      <TextField label="কোর্সের নাম" value={draft.title} onChange={set('title')} data-key="title" />
      <TextField
        label="বিবরণ (ঐচ্ছিক)"
        lines={[2, 8]}
        value={draft.description}
        onChange={set('description')}
      />
      <Row gap={10} align="start">
        <Box grow={2}>
          <Select
            label="ট্র্যাক (ঐচ্ছিক)"
            choices={trackChoices(tracks.state.is === 'loaded' ? tracks.state.value : [])}
            value={draft.trackId}
            onChange={set('trackId')}
          />
        </Box>
        <Box grow>
          <NumberField
            label="দাম (৳)"
            helper="০ = ফ্রি"
            value={draft.price}
            onChange={set('price')}
          />
        </Box>
      </Row>
      <PartFailure of={tracks} />
      <Button submit icon={<Plus size={20} />}>
        কোর্স তৈরি করুন
      </Button>
    </Form>
  );
}
