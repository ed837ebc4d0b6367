/*
 * Lists the promos for the admin and lets them be added, changed, switched on or off, and deleted.
 * The list is loaded once the tab opens and can be pulled anew; both go through the same loader,
 * which empties this device's promo cache before it asks the desk. Adding and editing share one
 * dialog, and deleting asks first. The cards only report what was pressed, and the calls to the
 * desk are made here or in the dialog.
 */
import { ImagePlus } from 'lucide-react';
import { PromotionsDeskApi } from '../../../api/desks/promotions_calls';
import { PromoApi } from '../../../api/promo_calls';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Cards } from '../../../kit/page/crash_card';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { asRecords, asText, type RecordMap } from '../../../util/parse';
import { askToDelete } from '../../shared/ask_to_delete';
import { PromoCard } from './promo_card';
import { PromoEditDialog } from './promo_edit_dialog';

const ABOUT =
  'ছবি আপলোড করুন, আর ঠিক করুন কোথায় বসবে — পপ-আপ (ঢুকলেই ডায়ালগ) · হিরো ব্যানার (হোমের উপরে, কোর্স-অফারের সাথে পালা করে ঘোরে) · পণ্য (কোর্স সেকশনের উপরে, ৩টি; ট্যাপে দোকানের লিংক)। ছবি যত ছোট তত দ্রুত বসে — ২০০ KB-র নিচে রাখার চেষ্টা করুন।';

/** What students are shown besides their work: pop-ups, the home's banners and products. */
export function PromoTab() {
  const page = usePage();
  // The empty dependency list means that no changing value starts the loader again.
  const promos = useLoad(async () => {
    // The home on this device keeps the promos in a cache, which would show the old ones.
    PromoApi.clearPromoCache();
    return asRecords(await PromotionsDeskApi.adminPromos());
  }, []);

  // Without a promo the dialog makes a new one. The add button therefore calls this through an
  // arrow function, so that nothing a press might pass along is taken for a promo.
  const edit = (promo?: RecordMap) => page.dialog(() => <PromoEditDialog promo={promo} />);
  // A promo whose title is null is called by the word for a picture in the question.
  const remove = (promo: RecordMap) =>
    askToDelete(page, {
      title: 'বিজ্ঞাপন মুছে ফেলবেন?',
      text: `"${asText(promo.title ?? 'ছবি')}" আর কেউ দেখবে না।`,
      yes: 'মুছে দিন',
      // Handed over as a function, so building the question deletes nothing by itself.
      remove: () => PromotionsDeskApi.adminDeletePromo(promo.id),
    });

  // The switch on a card sends is_active alone with the promo's id, unlike the dialog, which sends
  // the whole body. It runs inside page.attempt, whose promise goes back to the card.
  return (
    <Page embedded onPull={() => void promos.pull()} head={<Renewing of={promos} />}>
      <ResponsiveCenter maxWidth={800} padding={16}>
        <Column gap={12}>
          <Text heading={2}>বিজ্ঞাপন</Text>
          <Text note>{ABOUT}</Text>
          <Button icon={<ImagePlus size={20} />} onPress={() => edit()}>
            নতুন বিজ্ঞাপন
          </Button>
          <Loaded of={promos}>
            {(list) =>
              list.length > 0 ? (
                <Cards gap={10}>
                  {list.map((promo) => (
                    <PromoCard
                      key={promo.id}
                      promo={promo}
                      onEdit={() => edit(promo)}
                      onSwitch={(on) =>
                        page.attempt(() =>
                          PromotionsDeskApi.adminSavePromo({ is_active: on }, promo.id),
                        )
                      }
                      onDelete={() => remove(promo)}
                    />
                  ))}
                </Cards>
              ) : (
                <Empty>এখনো কোনো বিজ্ঞাপন যোগ করা হয়নি</Empty>
              )
            }
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
