/*
 * Loads the plans and the student's own status side by side, but only the plans hold up the page.
 * The plans are split into offers and the rest, and both groups are drawn by one helper. A tap on
 * a card starts subscribe with that plan. Reading the status also brings the client's copy of the
 * user up to date when the two disagree.
 */
import { BadgePercent } from 'lucide-react';
import { AccountApi } from '../api/account_calls';
import { Api } from '../api/api';
import { StoreApi } from '../api/store_calls';
import { Icon } from '../kit/look/icon';
import { Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Heading } from '../kit/page/bar';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { Renewing } from '../kit/page/renewing';
import { asFlag, asRecords, type JsonMap, type RecordMap } from '../util/parse';
import { PlanCard } from './plan_card';
import { PremiumBanner } from './premium_banner';
import { subscribe } from './subscribe';

/** What premium gives, what it costs, and whether this student has it. */
export function SubscriptionScreen({ embedded = false }: { embedded?: boolean }) {
  const page = usePage();
  const plans = useLoad(async () => asRecords(await StoreApi.plans()), []);
  const mine = useLoad(readStatus, []);
  // The status is optional here: while it is loading, or if it never came, the value is null and
  // the banner is simply left out.
  const status = mine.value ?? null;
  // Used for both groups, so cards differ only by the offer flag passed on to PlanCard.
  const cards = (list: RecordMap[], offer: boolean) => (
    <Cards gap={12}>
      {list.map((plan) => (
        <PlanCard
          key={plan.id}
          plan={plan}
          offer={offer}
          onSubscribe={() => subscribe(page, plan)}
        />
      ))}
    </Cards>
  );
  return (
    <Page title="প্রিমিয়াম" embedded={embedded} head={<Renewing of={plans} />}>
      <Loaded of={plans} retry={false}>
        {(list) => {
          // Both filters use isOffer, so each plan lands in exactly one group. Of plans 1, 2 and 3
          // with only 2 flagged, 2 goes under the offers, and 1 and 3 go below. Without offers
          // their heading disappears too, while the general heading stays.
          const offers = list.filter(isOffer);
          return (
            <ResponsiveCenter maxWidth={900} padding={16}>
              <Column gap={16}>
                <Column gap={2}>
                  <Heading>প্রিমিয়াম সাবস্ক্রিপশন</Heading>
                  <Text color="muted">সব মডেল টেস্ট ও বিস্তারিত ব্যাখ্যা আনলক করুন</Text>
                </Column>
                {status && <PremiumBanner status={status} />}
                {offers.length > 0 && (
                  <>
                    <Row gap={8}>
                      <Icon of={BadgePercent} size={22} color="offer" />
                      <Text color="offer" heading={2}>
                        বিশেষ অফার
                      </Text>
                    </Row>
                    {cards(offers, true)}
                  </>
                )}
                <Text heading={2}>প্ল্যানসমূহ</Text>
                {cards(
                  list.filter((plan) => !isOffer(plan)),
                  false,
                )}
              </Column>
            </ResponsiveCenter>
          );
        }}
      </Loaded>
    </Page>
  );
}

/**
 * Whether the student has premium. Exams open by what the client knows of the user, so it learns of an
 * approved payment here.
 */
async function readStatus(): Promise<JsonMap> {
  const status = await StoreApi.mySubscription();
  // Compared as flags and in both directions, so premium that has ended triggers the call just as
  // premium that has begun does. When both sides agree, no further request is made.
  if (asFlag(status.is_premium) !== asFlag(Api.user.now.is_premium)) {
    // Not awaited, and its failure is swallowed: the banner needs only the status already in hand,
    // and the next read compares again.
    AccountApi.me().catch(() => {});
  }
  return status;
}

const isOffer = (plan: RecordMap) => asFlag(plan.is_offer);
