/*
 * Shows the form for one store item, either a stored one or a new one, and sends it. The record
 * form holds the draft, which the fields change through `set`; on saving, the draft becomes a
 * request body and goes out as a change by id or through a creation request kept for the life of
 * the form. The chosen kind decides which fields are seen, and the exam tracks are loaded
 * separately for one of the selects.
 */
import { useState } from 'react';
import { QuestionsDeskApi } from '../../api/desks/questions_calls';
import { StoreDeskApi } from '../../api/desks/store_calls';
import { NumberField } from '../../kit/fields/number_field';
import { Select } from '../../kit/fields/select';
import { Switch } from '../../kit/fields/switch';
import { TextField } from '../../kit/fields/text_field';
import { type Among, recordAmong, useRecordForm } from '../../kit/fields/use_record_form';
import { useLoad } from '../../kit/page/load';
import { asRecords, asText, type JsonMap, type RecordMap } from '../../util/parse';
import { newRow, SureRequest } from '../../util/sure_request';
import { FormDialog } from '../shared/dialogs/form_dialog';
import { trackLabel } from '../shared/track_label';
import { draftOf, itemBody } from './item_draft';

const KINDS = [
  { value: 'DOCUMENT', label: 'ডকুমেন্ট (PDF)' },
  { value: 'EBOOK', label: 'ইবুক' },
  { value: 'BOOK', label: 'বই (ফিজিক্যাল)' },
];

interface Props {
  /**
   * Undefined for a new item. This alone decides the title, whether there is a record to read
   * again, and which request saves.
   */
  item: RecordMap | undefined;
  /** The items that the page shows, among which an item is looked for whose answer was lost. */
  items: readonly RecordMap[] | undefined;
}

/** Puts something into the store, or changes what it is given. */
export function ItemForm({ item, items }: Props) {
  // The form starts from what the page already has. Only a stored item gets a `read`, as a new one
  // has no id to look for.
  const form = useRecordForm({
    known: { record: item, all: items },
    read: item && recordAmong(item.id, StoreDeskApi.adminContent),
    // Without a record this gives the draft of a new item: a document with price 0 that is active.
    draftOf: (now?: Among) => draftOf(now?.record),
  });
  const { draft: typed, set } = form;
  // Made once, in the state's initializer, so that saving again after a failure goes through the
  // same `SureRequest`. A new one on each render would know nothing of the earlier attempt. It
  // also keeps the items as they were when the form opened.
  const [creation] = useState(() => itemCreation(items));
  // The form doesn't wait for the tracks: until they are here, a chosen track is shown as "…", and
  // afterwards as its number if it isn't among them.
  const tracks = useLoad(async () => asRecords(await QuestionsDeskApi.adminTracks()), []);

  const save = () =>
    form.save(async (draft) => {
      // Built from the draft that `form.save` hands over, not from `typed` of this render.
      const body = itemBody(draft);
      await (item ? StoreDeskApi.adminSaveContent(body, item.id) : creation.send(body));
    });
  // A printed book has a stock, but no file link, free switch or track. Hiding a field doesn't
  // clear it: after a change from EBOOK to BOOK, the link typed before stays in the draft and is
  // still sent.
  const isPrinted = typed.type === 'BOOK';
  return (
    <FormDialog title={item ? 'সম্পাদনা' : 'নতুন আইটেম'} of={form} onSave={save}>
      <Select
        small
        label="ধরন"
        choices={KINDS}
        value={typed.type}
        unlisted={typed.type}
        onChange={set('type')}
      />
      <TextField small label="শিরোনাম" value={typed.title} onChange={set('title')} />
      <TextField small label="লেখক" value={typed.author} onChange={set('author')} />
      <TextField
        small
        label="বিবরণ"
        lines={4}
        value={typed.description}
        onChange={set('description')}
      />
      {!isPrinted && (
        <TextField
          small
          label="ফাইল লিংক (PDF/read URL)"
          inputMode="url"
          value={typed.fileUrl}
          onChange={set('fileUrl')}
        />
      )}
      <TextField
        small
        label="কভার লিংক (ঐচ্ছিক)"
        inputMode="url"
        value={typed.coverUrl}
        onChange={set('coverUrl')}
      />
      <NumberField small label="দাম (৳)" value={typed.price} onChange={set('price')} />
      {isPrinted && <NumberField small label="স্টক" value={typed.stock} onChange={set('stock')} />}
      {!isPrinted && <Switch label="ফ্রি" on={typed.isFree} onChange={set('isFree')} />}
      <Switch label="সক্রিয়" on={typed.isActive} onChange={set('isActive')} />
      <Select
        small
        label="সম্পর্কিত আইটেম (ইবুক↔বই লিংক)"
        choices={[
          { value: null, label: '— নেই —' },
          ...(form.record?.all ?? [])
            .filter(({ id }) => id !== item?.id)
            .map((other) => ({
              value: other.id as number | null,
              label: `${asText(other.type)}: ${asText(other.title)}`,
            })),
        ]}
        value={typed.linkedId}
        unlisted={`#${typed.linkedId}`}
        onChange={set('linkedId')}
      />
      {!isPrinted && (
        <Select
          small
          label="কোন পরীক্ষার রিসোর্স (ঐচ্ছিক)"
          helper="বাছাই না করলে সব পরীক্ষায় দেখাবে"
          choices={[
            { value: null, label: '— সবার জন্য —' },
            ...(tracks.value ?? []).map((track) => ({
              value: track.id as number | null,
              label: trackLabel(track),
            })),
          ]}
          value={typed.trackId}
          unlisted={tracks.busy ? '…' : `#${typed.trackId}`}
          onChange={set('trackId')}
        />
      )}
    </FormDialog>
  );
}

/**
 * Creating uses the same call as changing, with null for the id. `newRow` gets the call that lists
 * the items, the fields that describe a new one, and the items known before it was sent.
 */
const itemCreation = (items: readonly RecordMap[] | undefined) =>
  new SureRequest(
    (body: JsonMap) => StoreDeskApi.adminSaveContent(body, null),
    newRow(StoreDeskApi.adminContent, ['type', 'title', 'author', 'price', 'file_url'], items),
  );
