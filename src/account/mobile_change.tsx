import { useState } from 'react';
import { AccountApi } from '../api/account_calls';
import { ProfileApi } from '../api/profile_calls';
import { Form } from '../kit/fields/form';
import { TextField } from '../kit/fields/text_field';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import { ascii } from '../util/digits';
import { Refusal } from '../util/failure';
import { asText, type JsonMap } from '../util/parse';
import { surely } from '../util/surely';
import { CodeAtHand } from './code_at_hand';
import { CodeStep } from './code_step';

/** A code is good once. Where it was right, and the answer lost, the account has the number already. */
const confirmMobile = (mobile: string, code: string) =>
  surely(
    `mobile ${mobile}`,
    () => ProfileApi.profileMobileVerify(mobile, code),
    AccountApi.me,
    (me) => me.mobile === mobile && me.mobile_verified !== false,
  );

/** Another mobile number, which a code has to confirm. */
export function MobileChange({ me }: { me: JsonMap }) {
  // A number that was never confirmed can be confirmed as it is.
  const [typed, setTyped] = useState(me.mobile_verified === false ? asText(me.mobile) : '');
  const [sent, setSent] = useState<{ mobile: string; at: number | null } | null>(null);

  const withMobile = (go: (mobile: string) => unknown) => {
    const mobile = ascii(typed).trim();
    if (mobile.length >= 6) return go(mobile);
    throw new Refusal('সঠিক মোবাইল নম্বর দিন।', 'mobile');
  };
  const sendCode = async (mobile: string) => {
    await ProfileApi.profileMobileStart(mobile);
    setSent({ mobile, at: Date.now() });
  };

  if (!sent) {
    return (
      <Form byEnter onSubmit={() => withMobile(sendCode)}>
        <TextField
          label="নতুন মোবাইল নম্বর"
          value={typed}
          onChange={setTyped}
          inputMode="tel"
          autoComplete="tel"
          data-key="mobile"
        />
        <Button submit>কোড পাঠান</Button>
        <CodeAtHand onPress={() => withMobile((mobile) => setSent({ mobile, at: null }))} />
      </Form>
    );
  }
  return (
    <Column gap={4}>
      <CodeStep
        contact={sent.mobile}
        sentAt={sent.at}
        onVerify={async (code) => {
          await confirmMobile(sent.mobile, code);
          showSnack('মোবাইল নম্বর যাচাই হয়েছে');
          setSent(null);
          setTyped('');
        }}
        // To start again is the only way to have it sent again.
        onResend={async () => {
          await ProfileApi.profileMobileStart(sent.mobile);
          setSent((now) => (now === sent ? { ...sent, at: Date.now() } : now));
        }}
      />
      <Column align="center">
        <Button kind="text" color="muted" onPress={() => setSent(null)}>
          অন্য নম্বর দিন
        </Button>
      </Column>
    </Column>
  );
}
