import { Send } from 'lucide-react';
import { ProfileApi } from '../api/profile_calls';
import { openOutside } from '../device/links';
import { confirm } from '../kit/layers/dialog';
import { showSnack } from '../kit/layers/messenger';
import { Button } from '../kit/look/button';
import { usePage } from '../kit/page/page_context';
import { asText } from '../util/parse';

const FAILED = 'লিংক খোলা যায়নি';

/** Connects the account to the service's bot, in the messenger itself. */
export function MessengerLink() {
  const page = usePage();
  const connect = async () => {
    const url = asText((await ProfileApi.telegramLink()).url);
    if (!/^(https?|tg):/i.test(url)) return showSnack(FAILED);
    if (openOutside(url)) return;
    // After a slow reply the browser has forgotten the tap, and wants another.
    const again = await confirm(page, { title: 'Telegram খুলবেন?', yes: 'খুলুন' });
    if (again && !openOutside(url)) showSnack(FAILED);
  };
  return (
    <Button kind="outlined" icon={<Send size={18} />} onPress={() => page.attempt(connect)}>
      Telegram যুক্ত করুন
    </Button>
  );
}
