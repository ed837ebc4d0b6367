/*
 * The offers are loaded together with the exams in one request and listed as cards, or replaced by
 * an invitation to make the first one. What can be done with an offer happens elsewhere: the form
 * and the sign-ups are pushed as pages, and the test opens as a dialog. The exams are not shown
 * here but handed on to the form.
 */
import { Plus, UserCheck } from 'lucide-react';
import { OffersDeskApi } from '../../api/desks/offers_calls';
import { Button } from '../../kit/look/button';
import { Empty } from '../../kit/look/empty';
import { Column, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Cards } from '../../kit/page/crash_card';
import { useLoad } from '../../kit/page/load';
import { usePage } from '../../kit/page/page_context';
import { asRecords, type RecordMap } from '../../util/parse';
import { OfferEditScreen, OfferSignupsScreen } from '../pages';
import { DeskPage } from '../shared/desk_page';
import { OfferCard } from './offer_card';
import { TestDialog } from './test_dialog';

/** Free exams that are offered outside: a page to sign up on, and reminders that lead into the exam. */
export function AdminOffersTab() {
  const page = usePage();
  // The dependencies are empty because the request takes nothing from the props or the state.
  const load = useLoad(async () => {
    const { offers, exams } = await OffersDeskApi.adminOffers();
    // Both lists are converted here, once, so that the code below works with records that have an
    // `id`, which the cards need as their key.
    return { offers: asRecords(offers), exams: asRecords(exams) };
  }, []);
  // One way into the form for both cases: `edit(exams)` opens it without an offer, for a new one,
  // and `edit(exams, offer)` with the one to change. The exams are a parameter because they exist
  // only inside the page's child function, once the load has an answer.
  const edit = (exams: readonly RecordMap[], offer?: RecordMap) =>
    void page.push(<OfferEditScreen offer={offer} exams={exams} />);
  return (
    <DeskPage of={load} retry>
      {({ offers, exams }) => (
        <Column gap={12} data-key="offers-list">
          <Row gap={10} justify="between" wrap>
            <Text heading={2}>ফ্রি পরীক্ষার অফার</Text>
            <Button fit icon={<Plus size={20} />} onPress={() => edit(exams)} data-key="offer-new">
              নতুন অফার
            </Button>
          </Row>
          <Text note>
            লিংকটা Facebook-এ দিন — মানুষ "আমি পরীক্ষা দিতে চাই" চাপলে এখানে গোনা হবে। আগের দিন রাত ৮টা আর
            পরীক্ষার দিন রিমাইন্ডার নিজে থেকেই যায়।
          </Text>
          {offers.length > 0 ? (
            <Cards gap={12}>
              {offers.map((offer) => (
                <OfferCard
                  key={offer.id}
                  offer={offer}
                  onList={() => void page.push(<OfferSignupsScreen offer={offer} />)}
                  onEdit={() => edit(exams, offer)}
                  onTest={() =>
                    void page.dialog((close) => <TestDialog offer={offer} close={() => close()} />)
                  }
                />
              ))}
            </Cards>
          ) : (
            <NoOffers onCreate={() => edit(exams)} />
          )}
        </Column>
      )}
    </DeskPage>
  );
}

/**
 * Its button calls the same `edit(exams)` as the one in the head, so both start a new offer in the
 * same way.
 */
const NoOffers = ({ onCreate }: { onCreate: () => void }) => (
  <Empty
    icon={<UserCheck size={36} />}
    title="এখনো কোনো অফার নেই"
    action={
      <Button fit onPress={onCreate}>
        প্রথম অফার বানান
      </Button>
    }
  >
    পরীক্ষার নাম, গিফট আর তারিখ দিয়ে একটা অফার বানান — Facebook-এ দেওয়ার লিংক পেয়ে যাবেন।
  </Empty>
);
