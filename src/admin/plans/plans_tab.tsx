/*
 * Lists the plans and opens the dialogs that add, change or delete one. The loaded list serves
 * twice: it is drawn as cards, and it is handed to PlanForm, which needs it to recognise a newly
 * created plan. Adding and editing share one function, told apart by whether a plan is passed.
 */
import { Plus } from 'lucide-react';
import { PlansDeskApi } from '../../api/desks/plans_calls';
import { Button } from '../../kit/look/button';
import { Cards } from '../../kit/page/crash_card';
import { useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { asRecords, asText, type RecordMap } from '../../util/parse';
import { askToDelete } from '../shared/ask_to_delete';
import { DeskPage } from '../shared/desk_page';
import { PlanCard } from './plan_card';
import { PlanForm } from './plan_form';

/** The plans that students can buy: what they cost, and which of them are sold. */
export function PlansTab() {
  const page = usePage();
  const plans = useLoad(async () => asRecords(await PlansDeskApi.adminPlans()), []);

  // A tap beside a half-filled form takes nothing away.
  const edit = (plan?: RecordMap) => {
    // The list is taken when the button is pressed, so the dialog keeps this one even if the page
    // loads another meanwhile. Callers wrap `edit` in an arrow function, which keeps whatever a
    // press passes along from being taken for a plan.
    const all = plans.value;
    return page.dialog(() => <PlanForm plan={plan} plans={all} />, { dismissible: 'back' });
  };

  // The name appears in the question for the reader alone; the deletion goes by id, so two plans
  // with the same name are not mixed up.
  const remove = (plan: RecordMap) =>
    askToDelete(page, {
      title: 'মুছে ফেলবেন?',
      text: `"${asText(plan.name)}" মুছে যাবে।`,
      yes: 'মুছুন',
      // Passed as a function, so the request starts when askToDelete calls it and not when the
      // question is put together.
      remove: () => PlansDeskApi.adminDeletePlan(plan.id),
    });

  return (
    <DeskPage
      of={plans}
      padding={[16, 16, 10, 16]}
      float={
        <Button fit icon={<Plus size={20} />} onPress={() => edit()}>
          নতুন প্ল্যান
        </Button>
      }
    >
      {(list) => (
        <Cards gap={10}>
          {list.map((plan) => (
            <PlanCard
              key={plan.id}
              plan={plan}
              onEdit={() => edit(plan)}
              onDelete={() => remove(plan)}
            />
          ))}
        </Cards>
      )}
    </DeskPage>
  );
}
