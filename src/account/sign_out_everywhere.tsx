import { LogOut } from 'lucide-react';
import { AccountApi } from '../api/account_calls';
import { Api } from '../api/api';
import { confirm } from '../kit/layers/dialog';
import { Button } from '../kit/look/button';
import { rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { LoginScreen } from '../pages';

/** Ends every session of the account, this one included. */
export function SignOutEverywhere() {
  const page = usePage();
  const signOut = async () => {
    const question = {
      title: 'সব ডিভাইস থেকে লগআউট করবেন?',
      text: 'এই ডিভাইসেও আবার লগইন করতে হবে।',
      yes: 'লগআউট',
      danger: true,
    };
    if (!(await confirm(page, question))) return;
    const signedOut = await page.attempt(() =>
      AccountApi.logoutAllDevices().catch((failure) => {
        // A device that can't delete its token is signed out all the same: the token is dead.
        if (Api.I.token !== null) throw failure;
      }),
    );
    if (signedOut) void rootNavigator.replaceAll(<LoginScreen />);
  };
  return (
    <Button kind="outlined" color="error" icon={<LogOut size={18} />} onPress={signOut}>
      সব ডিভাইস থেকে লগআউট
    </Button>
  );
}
