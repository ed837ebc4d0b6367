/*
 * Lays out the settings cards in one column and lets the payment form decide when the channel
 * cards appear. `GroupSeatsCard` stands outside that condition and is there from the first render.
 * The others wait behind a spinner until the payment record has come or has failed to come.
 */
import { Spinner } from '../../kit/look/button';
import { Column, ResponsiveCenter } from '../../kit/look/layout';
import { EachPart } from '../../kit/page/crash_card';
import { Page } from '../../kit/page/page';
import { MailCard } from './channels/mail_card';
import { SmsCard } from './channels/sms_card';
import { TelegramCard } from './channels/telegram_card';
import { WhatsAppCard } from './channels/whatsapp_card';
import { GroupSeatsCard } from './group_seats_card';
import { PAYMENT, PaymentCard } from './pay_numbers_card';
import { useSettingsForm } from './use_settings_form';

/** Where the service is paid, and how it writes to people. */
export function SettingsTab() {
  // Held here and not in `PaymentCard`, because `record` and `failure` also decide whether the
  // cards beside it are mounted. A failure mounts them too, so the channels do not depend on a
  // payment record that loads.
  const payment = useSettingsForm(PAYMENT);
  return (
    <Page embedded fill>
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={16}>
          <GroupSeatsCard />
          {payment.record || payment.failure ? (
            <EachPart>
              <PaymentCard of={payment} />
              <WhatsAppCard />
              <SmsCard />
              <MailCard />
              <TelegramCard />
            </EachPart>
          ) : (
            <Column align="center" justify="center" minHeight={240}>
              <Spinner color="primary" />
            </Column>
          )}
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
