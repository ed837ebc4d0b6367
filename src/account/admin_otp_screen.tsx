/*
 * Asks for a second code after an administrator's password, and signs in with it. The token from
 * the challenge goes along with each request, whether it sends a code or checks one. Both kinds
 * run through useCodeEntry, which lets the screen know what is under way, and inside it through
 * unlessExpired, which turns an expired challenge into a way back. The first code is requested as
 * soon as the screen appears; later ones come from the resend button or from a button for another
 * channel.
 */
import { Mail, MessageSquareText, ShieldCheck } from 'lucide-react';
import { useEffect, useEffectEvent, useState } from 'react';
import { AccountApi } from '../api/account_calls';
import { CodeField } from '../kit/fields/code_field';
import { Form } from '../kit/fields/form';
import { ResendButton } from '../kit/fields/resend_button';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Column, ResponsiveCenter, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { bn } from '../util/digits';
import { errorMessage } from '../util/failure';
import { asInt, asList, asMap, asText, type JsonMap } from '../util/parse';
import { signingIn } from './after_sign_in';
import { useCodeEntry } from './code_entry';

const SMS = {
  icon: MessageSquareText,
  take: 'SMS-এ নিন',
  sent: 'কোড পাঠানো হয়েছে SMS-এ: ',
};
const EMAIL = {
  icon: Mail,
  take: 'ইমেইলে নিন',
  sent: 'কোড পাঠানো হয়েছে ইমেইলে: ',
};
/**
 * Whatever isn't 'sms' is shown as email, an unknown channel too.
 */
const wayOf = (channel: string) => (channel === 'sms' ? SMS : EMAIL);

/**
 * The code that an administrator needs after the password. It stands over the sign-in page, and leads
 * back there when the `challenge`, which the backend answered to the password, has expired.
 */
export function AdminOtpScreen(props: {
  challenge: JsonMap;
  /** Runs once the code was right, also when that is heard after the page was left. */
  onSignedIn: () => void;
}) {
  const { challenge } = props;
  const page = usePage();
  const token = asText(challenge.challenge);
  const [channel, setChannel] = useState(asText(challenge.default_channel) || 'email');
  // Null until a first code went out. The time is kept even if the reply names no masked address;
  // only the banner is left out then.
  const [sent, setSent] = useState<{ masked: string; at: number } | null>(null);

  // Other failures are thrown on, so that page.attempt in useCodeEntry deals with them. An expired
  // challenge ends here, and the request counts as done to its caller.
  const unlessExpired = async (request: () => Promise<unknown>) => {
    try {
      await request();
    } catch (failure) {
      if (!hasExpired(failure)) throw failure;
      // If the page is no longer shown when the reply comes, there is nothing to close, and the
      // message would appear over something else.
      if (!page.shown) return;
      showSnack('যাচাইয়ের সময় শেষ — আবার লগইন করুন।');
      page.close();
    }
  };
  const entry = useCodeEntry((code) =>
    unlessExpired(async () => {
      // signingIn also returns, with null, when the call failed after a new token was given. The
      // steps below run then too, as the person is signed in.
      await signingIn(() => AccountApi.adminOtpVerify(token, code));
      props.onSignedIn();
      page.close(true);
    }),
  );
  const send = (by: string) =>
    entry.sendCode(() =>
      unlessExpired(async () => {
        const reply = await AccountApi.adminOtpSend(token, by);
        // The backend's choice wins over the requested channel. Banner, resend button and the list
        // of other channels all follow from this state, so they change together.
        setChannel(asText(reply.channel) || by);
        setSent({ masked: asText(reply.masked), at: Date.now() });
      }),
    );
  // An effect event reads the current channel and send, so the effect below can keep its empty
  // list and doesn't send another code whenever the channel changes.
  const sendFirst = useEffectEvent(() => send(channel));
  useEffect(() => void sendFirst(), []);

  const name = asText(challenge.name);
  // True while a code is checked and while one is sent, so neither can be started from a button
  // during the other.
  const isBusy = entry.awaited !== null;
  // With sms and email offered and email in use, only the SMS button is left. Entries without a
  // channel name are dropped.
  const others = asList(challenge.channels)
    .map((offered) => asText(asMap(offered).channel))
    .filter((offered) => offered && offered !== channel)
    .map((offered) => ({ channel: offered, ...wayOf(offered) }));
  return (
    <Page title="অ্যাডমিন যাচাই" fill>
      <Column grow justify="center" padding={[24, 20]}>
        <ResponsiveCenter maxWidth={440}>
          <Form byEnter onSubmit={entry.submit} gap={16}>
            <Column align="center" gap={8}>
              <Icon of={ShieldCheck} size={44} color="brand" />
              <Text align="center" heading={2}>
                অ্যাডমিন লগইন যাচাই
              </Text>
              <Text align="center" color="muted">
                {name
                  ? `${name} — পাসওয়ার্ড মিলেছে। এবার যাচাই কোডটি দিন।`
                  : 'পাসওয়ার্ড মিলেছে — এবার যাচাই কোডটি দিন।'}
              </Text>
            </Column>
            {/* Its room is kept, so that nothing moves under a finger when the reply comes. */}
            <Column minHeight={47}>
              {sent?.masked && <SentBanner channel={channel} masked={sent.masked} />}
            </Column>
            <CodeField ref={entry.field} value={entry.code} onChange={entry.setCode} autoFocus />
            <Row justify="center" wrap>
              <ResendButton
                sentAt={sent?.at ?? null}
                disabled={isBusy}
                onPress={() => send(channel)}
              />
              {others.map((other) => (
                <Button
                  key={other.channel}
                  kind="text"
                  icon={<other.icon size={18} />}
                  disabled={isBusy}
                  onPress={() => send(other.channel)}
                >
                  {other.take}
                </Button>
              ))}
            </Row>
            <Button submit busy={isBusy}>
              যাচাই করে ঢুকুন
            </Button>
            <Text note align="center">
              {`একবার যাচাই করলে এই ডিভাইসে ${bn(asInt(challenge.trust_days) ?? 3)} দিন আর কোড লাগবে না।`}
            </Text>
          </Form>
        </ResponsiveCenter>
      </Column>
    </Page>
  );
}

/** Where the last code went. */
function SentBanner({ channel, masked }: { channel: string; masked: string }) {
  const way = wayOf(channel);
  return (
    <Row gap={10} background="gold-wash" border="gold-line" radius={12} padding={12}>
      <Icon of={way.icon} size={20} color="deep-gold" />
      <Text size={13} grow>
        {way.sent}
        <Text inline weight={700}>
          {masked}
        </Text>
      </Text>
    </Row>
  );
}

/** By the backend's words, whichever way it writes the য় in them. */
const hasExpired = (failure: unknown) =>
  errorMessage(failure).normalize().includes('সময় শেষ'.normalize());
