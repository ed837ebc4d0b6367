/*
 * Shows the dialog in which a promo is made or changed, and sends it to the promotions desk. The
 * typed values live in the draft of the record form, while a newly chosen picture is held beside
 * it in a state of its own. Saving runs through form.save, which is given send: that first checks
 * what is lacking, then reads the picture, then sends both as one body. A change goes straight to
 * the desk with the promo's id; a new promo goes through a SureRequest, which can look for it in
 * the list after a lost answer.
 */
import { useState } from 'react';
import { readable } from '../../../api/desks/document_upload';
import { PromotionsDeskApi } from '../../../api/desks/promotions_calls';
import { inBase64 } from '../../../device/file_picker';
import { chooseFile } from '../../../kit/fields/choose_file';
import { NumberField } from '../../../kit/fields/number_field';
import { Segmented } from '../../../kit/fields/segmented';
import { Switch } from '../../../kit/fields/switch';
import { TextField } from '../../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../../kit/fields/use_record_form';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { showSnack } from '../../../kit/layers/messenger';
import { Box, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { useUnsaved } from '../../../kit/page/unsaved';
import { Refusal } from '../../../util/failure';
import { pictureType } from '../../../util/file_type';
import type { JsonMap, RecordMap } from '../../../util/parse';
import { newRow, SureRequest } from '../../../util/sure_request';
import { CLOSE_UNSAVED } from '../../shared/dialogs/close_unsaved';
import { FormDialog } from '../../shared/dialogs/form_dialog';
import { PictureBox } from './picture_box';
import { PLACEMENTS, type Placement } from './placements';
import { draftOf, lacking, type PromoDraft, promoBody } from './promo_draft';
import { LIMIT, warningOf } from './promo_picture';

/**
 * Object.keys is typed as plain strings, so the cast gives the placements their type back. The
 * segments stand in the order in which PLACEMENTS names them.
 */
const SEGMENTS = (Object.keys(PLACEMENTS) as Placement[]).map((value) => ({
  value,
  label: PLACEMENTS[value].label,
}));

/** The fields by which a new promo is found in the list after a lost answer. */
const SAME = ['placement', 'title', 'body', 'link_url', 'price', 'sort_order'];

/**
 * The null in place of an id is what makes this a creation. newRow gets the call that lists the
 * promos together with SAME, so that a row can be recognised by those fields.
 */
const newPromo = () =>
  new SureRequest(
    (body: JsonMap) => PromotionsDeskApi.adminSavePromo(body, null),
    newRow(PromotionsDeskApi.adminPromos, SAME),
  );

/** Makes a promo, or changes the one it is given. */
export function PromoEditDialog({ promo }: { promo?: RecordMap }) {
  // For a new promo both known and read are undefined, so there is no stored record to begin from.
  // For an existing one, read looks the promo up by its id in the desk's list.
  const form = useRecordForm({
    known: promo,
    read: promo && recordIn(promo.id, PromotionsDeskApi.adminPromos),
    draftOf,
  });
  const { draft, set, isSaving } = form;
  // The picture isn't part of the draft, so form.isChanged says nothing about it. That is why the
  // unsaved check and lacking are each told about the file separately.
  const [file, setFile] = useState<File | null>(null);
  // Used only when no promo was given. The snack tells the person that the earlier promo has been
  // made after all and stands in the list.
  const creation = useSureRequest('promo', newPromo, () =>
    showSnack('আগের বিজ্ঞাপনটি তৈরি হয়ে গেছে — তালিকায় আছে'),
  );
  // A chosen picture counts as unsaved even if no field was touched. While a save is running,
  // nothing counts as unsaved.
  useUnsaved(!isSaving && (file !== null || form.isChanged), CLOSE_UNSAVED);

  // Where no file comes back, the picture chosen before stays. A heavy file is kept first and
  // warned about afterwards: 500 KB is 512000 bytes, above the 409600 of LIGHT, so it is set and
  // the snack names 500 KB. The hard bound is LIMIT, which is handed to chooseFile.
  const pick = async () => {
    const found = await chooseFile('image', LIMIT);
    if (!found) return;
    setFile(found);
    const warning = warningOf(found);
    if (warning) showSnack(warning);
  };

  // The check comes before the file is read, so an incomplete promo costs neither the reading nor
  // a request. The refusal rejects the promise that form.save gets. The parameter draft hides the
  // outer one: what is sent is what form.save hands over.
  const send = async (draft: PromoDraft, stored: RecordMap | undefined) => {
    const missing = lacking(draft, file !== null, stored);
    if (missing) throw new Refusal(missing);
    // Without a new file this is null, and spreading null adds no keys. The body then carries
    // neither image nor image_mime. The type is taken from the file's name, not from its content.
    const picture = file && {
      image: await readable(inBase64(file)),
      image_mime: pictureType(file.name),
    };
    const body = { ...promoBody(draft), ...picture };
    await (promo ? PromotionsDeskApi.adminSavePromo(body, promo.id) : creation.send(body));
  };

  // Decides only which fields are drawn. lacking and promoBody are given the whole draft whatever
  // the placement is, so a rule that a field counts for products alone can't be kept here.
  const isProduct = draft.placement === 'product';
  return (
    <FormDialog
      title={promo ? 'বিজ্ঞাপন সম্পাদনা' : 'নতুন বিজ্ঞাপন'}
      save="সংরক্ষণ"
      meanwhile="সংরক্ষণ…"
      of={form}
      onSave={() => form.save(send)}
    >
      <Segmented
        label="কোথায় দেখাবে"
        segments={SEGMENTS}
        value={draft.placement}
        onChange={set('placement')}
      />
      <Text note>{PLACEMENTS[draft.placement].note}</Text>
      <PictureBox
        name={file?.name}
        hasOld={form.record?.has_image === true}
        disabled={isSaving}
        // Not awaited: some browsers never tell that no file was chosen.
        onPick={() => void pick()}
      />
      <TextField small label="শিরোনাম (ঐচ্ছিক)" value={draft.title} onChange={set('title')} />
      <TextField
        small
        label="বিস্তারিত লেখা (ঐচ্ছিক)"
        lines={[2, 4]}
        value={draft.body}
        onChange={set('body')}
      />
      <TextField
        small
        label="লিংক (ঐচ্ছিক)"
        helper="ট্যাপ করলে যেখানে যাবে"
        inputMode="url"
        value={draft.link}
        onChange={set('link')}
      />
      <TextField
        small
        label="বোতামের লেখা (ঐচ্ছিক)"
        value={draft.linkLabel}
        onChange={set('linkLabel')}
      />
      {isProduct && (
        <>
          <Row gap={10} align="start">
            <Box grow>
              <NumberField small label="দাম ৳" value={draft.price} onChange={set('price')} />
            </Box>
            <Box grow>
              <NumberField
                small
                label="কাটা দাম ৳"
                value={draft.oldPrice}
                onChange={set('oldPrice')}
              />
            </Box>
          </Row>
          <TextField
            small
            label="চেকআউটের ঠিকানা (ঐচ্ছিক)"
            helper="লগইন করা ক্রেতা এখানে যাবে। {name} / {phone} লিখলে ঠিক সেখানে বসবে।"
            inputMode="url"
            value={draft.checkout}
            onChange={set('checkout')}
          />
        </>
      )}
      <Row gap={10} align="start">
        {draft.placement === 'popup' && (
          <Box grow>
            <NumberField
              small
              label="কত ঘণ্টা পর আবার"
              helper="০ = প্রতিবার"
              value={draft.repeatHours}
              onChange={set('repeatHours')}
            />
          </Box>
        )}
        <Box grow>
          <NumberField
            small
            signed
            label="ক্রম"
            value={draft.sortOrder}
            onChange={set('sortOrder')}
          />
        </Box>
      </Row>
      <Switch
        label="চালু"
        note="বন্ধ রাখলে কেউ দেখবে না"
        on={draft.isActive}
        onChange={set('isActive')}
      />
    </FormDialog>
  );
}
