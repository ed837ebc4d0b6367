/*
 * Shows the dialog in which a plan is created or changed. useRecordForm keeps the draft that
 * draftOf makes, the fields write into it through `set`, and saving turns it into a request body
 * with planBody. From there the path splits: a known plan is saved under its id, a new one goes
 * through a SureRequest, which can look in the list of plans for one whose answer was lost.
 */
import { useState } from 'react';
import { PlansDeskApi } from '../../api/desks/plans_calls';
import { NumberField } from '../../kit/fields/number_field';
import { Switch } from '../../kit/fields/switch';
import { TextField } from '../../kit/fields/text_field';
import { recordIn, useRecordForm } from '../../kit/fields/use_record_form';
import type { JsonMap, RecordMap } from '../../util/parse';
import { newRow, SureRequest } from '../../util/sure_request';
import { FormDialog } from '../shared/dialogs/form_dialog';
import { draftOf, planBody } from './plan_draft';

interface Props {
  plan: RecordMap | undefined;
  /** The plans that the page shows, among which a plan is looked for whose answer was lost. */
  plans: readonly RecordMap[] | undefined;
}

/** Creates a plan, or changes the one it is given. */
export function PlanForm({ plan, plans }: Props) {
  // For a new plan both `known` and `read` are undefined, so the draft starts from the defaults of
  // draftOf: 30 days, active, no offer.
  const form = useRecordForm({
    known: plan,
    read: plan && recordIn(plan.id, PlansDeskApi.adminPlans),
    draftOf,
  });
  const { draft: typed, set } = form;
  // The initializer runs on the first render alone, so repeated presses of save share one
  // SureRequest, and with it what it knows of an earlier try. Building it on each render would
  // lose that. For the same reason `plans` counts as it was when the form opened. A created plan
  // is recognised by its name, price and duration, as its id is not known yet.
  const [creation] = useState(
    () =>
      new SureRequest(
        (body: JsonMap) => PlansDeskApi.adminSavePlan(body, null),
        newRow(PlansDeskApi.adminPlans, ['name', 'price', 'duration_days'], plans),
      ),
  );
  const save = () =>
    form.save(async (draft, newest) => {
      // `newest` is the record against which planBody checks whether the original price was
      // touched.
      const body = planBody(draft, newest);
      // Saving a known plan twice writes the same record again, while a repeated creation could
      // add a second plan, so that one takes the guarded way.
      await (plan ? PlansDeskApi.adminSavePlan(body, plan.id) : creation.send(body));
    });
  return (
    <FormDialog title={plan ? 'প্ল্যান সম্পাদনা' : 'নতুন প্ল্যান'} of={form} onSave={save}>
      <TextField small label="নাম" value={typed.name} onChange={set('name')} />
      <NumberField small label="দাম (৳)" value={typed.price} onChange={set('price')} />
      <TextField
        small
        label="আসল দাম (ঐচ্ছিক, ছাড় দেখাতে)"
        value={typed.originalPrice}
        onChange={set('originalPrice')}
        inputMode="numeric"
      />
      <NumberField small label="মেয়াদ (দিন)" value={typed.days} onChange={set('days')} />
      <TextField
        small
        label="সংক্ষিপ্ত বিবরণ"
        value={typed.description}
        onChange={set('description')}
      />
      <TextField
        small
        label="ফিচার (প্রতি লাইনে একটি)"
        value={typed.features}
        onChange={set('features')}
        lines={4}
      />
      <Switch label="অফার (আলাদা section-এ)" on={typed.isOffer} onChange={set('isOffer')} />
      <Switch label="সক্রিয়" on={typed.isActive} onChange={set('isActive')} />
    </FormDialog>
  );
}
