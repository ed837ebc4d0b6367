/*
 * Tells a visitor that this exam needs an account, and hands the press on the button to the
 * caller, who decides how signing in goes on.
 */
import { LogIn, UserRoundCheck } from 'lucide-react';
import { Button } from '../kit/look/button';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Notice } from './notice';

/** For an exam that needs an account: why, and the way to sign in. */
export function LoginRequiredCard(props: { onSignIn: () => void; children?: string }) {
  // The usual sentence stands in only where no children are given; an empty string would replace
  // it.
  return (
    <Column gap={12}>
      <Notice icon={<UserRoundCheck size={20} />}>
        {props.children ?? 'এই পরীক্ষাটি দিতে অ্যাকাউন্ট খুলে লগইন করতে হবে।'}
      </Notice>
      <Button kind="brand" icon={<LogIn size={18} />} onPress={props.onSignIn}>
        লগইন / অ্যাকাউন্ট খুলুন
      </Button>
      <Text note align="center">
        লগইন করলে ফল সংরক্ষণ, র‍্যাঙ্কিং ও উত্তরপত্র সব পাবেন।
      </Text>
    </Column>
  );
}
