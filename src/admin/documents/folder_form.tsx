/*
 * Fills in a folder and saves it, with one form for new and stored ones. useRecordForm keeps the
 * draft and refuses a blank name or, in a divided category, a missing track. save then builds one
 * body for both cases: a stored folder is saved under its id, and a new one goes through the
 * request kept in state.
 */
import { useState } from 'react';
import { DocumentsDeskApi } from '../../api/desks/documents_calls';
import { Select } from '../../kit/fields/select';
import { Switch } from '../../kit/fields/switch';
import { TextField } from '../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../kit/fields/use_record_form';
import { Text } from '../../kit/look/text';
import { Refusal } from '../../util/failure';
import { asInt, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { newRow, SureRequest } from '../../util/sure_request';
import { FormDialog } from '../shared/dialogs/form_dialog';
import { docCategoryName, isOnShelves } from './categories';

interface Props {
  category: string;
  /** The folder to be changed; none for a new one. */
  folder?: RecordMap;
  /** The shelf that is chosen at first for a new folder. */
  shelf: number | null;
  tracks: readonly RecordMap[];
  /** All folders that the page shows, among which a folder is looked for whose answer was lost. */
  folders: readonly RecordMap[] | undefined;
}

/** Creates a folder of the library, or changes one, which stays in its category. */
export function FolderForm({ category, folder, shelf, tracks, folders }: Props) {
  const onShelf = isOnShelves(category);
  const form = useRecordForm({
    known: folder,
    read: folder && recordIn(folder.id, DocumentsDeskApi.adminDocFolders),
    // The stored track wins, and the shelf only steps in where there is none: a folder of track 5
    // starts at 5 even if the page stands at shelf 8.
    draftOf: (now?: RecordMap) => ({
      trackId: asInt(now?.exam_track_id) ?? shelf,
      name: asText(now?.name),
      description: asText(now?.description),
      isVisible: now?.is_visible !== false,
    }),
    // The second argument of each refusal is the data-key of the field that it concerns, so the
    // two have to be renamed together.
    check: ({ name, trackId }) => {
      if (!name.trim()) throw new Refusal('ফোল্ডারের নাম দিন', 'name');
      // Outside the divided categories the select isn't shown and a null track is fine, so it must
      // not be refused there.
      if (onShelf && trackId === null) {
        throw new Refusal('কোন তাকের ফোল্ডার তা বেছে নিন', 'track');
      }
    },
  });
  const { draft, set } = form;
  // Kept for as long as the form is open, so that saving again after a lost answer goes through
  // the same request. One made anew in each render would know nothing of the earlier try.
  const [creation] = useState(
    () =>
      new SureRequest(
        (body: JsonMap) => DocumentsDeskApi.adminSaveDocFolder(body, null),
        newRow(DocumentsDeskApi.adminDocFolders, ['category', 'exam_track_id', 'name'], folders),
      ),
  );

  const save = () =>
    form.save(async (draft) => {
      // Spreading false adds nothing, so in an undivided category the track's key is absent rather
      // than null. The name was only tested in trimmed form, so it is trimmed again for sending.
      const body = {
        ...(onShelf && { exam_track_id: draft.trackId }),
        name: draft.name.trim(),
        description: draft.description.trim(),
        is_visible: draft.isVisible,
      };
      // The category is sent only with a new folder; a change carries none.
      await (folder
        ? DocumentsDeskApi.adminSaveDocFolder(body, folder.id)
        : creation.send({ category, ...body }));
    });

  return (
    <FormDialog
      title={folder ? 'ফোল্ডার সম্পাদনা' : 'নতুন ফোল্ডার'}
      save="সংরক্ষণ"
      meanwhile="…"
      width={420}
      of={form}
      onSave={save}
    >
      <Text note>{`বাক্স: ${docCategoryName(category)}`}</Text>
      {onShelf && (
        <Select
          small
          label="পরীক্ষার তাক"
          helper="শিক্ষার্থী এই তাকে ট্যাপ করলে ফোল্ডারটি পাবে"
          choices={tracks.map(({ id, name }) => ({
            value: id as number | null,
            label: asText(name),
          }))}
          value={draft.trackId}
          onChange={set('trackId')}
          data-key="track"
        />
      )}
      <TextField
        small
        label="ফোল্ডারের নাম"
        value={draft.name}
        onChange={set('name')}
        data-key="name"
      />
      <TextField
        small
        label="বিবরণ (ঐচ্ছিক)"
        value={draft.description}
        onChange={set('description')}
      />
      <Switch label="শিক্ষার্থী দেখতে পাবে" on={draft.isVisible} onChange={set('isVisible')} />
    </FormDialog>
  );
}
