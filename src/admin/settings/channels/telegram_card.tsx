/*
 * Connects the Telegram bot: the card loads the stored record, lets the administrator edit the
 * bot's token and the chat ids of administrators, and sends both in one request. The draft and the
 * request state live in useSettingsForm, and save passes the trimmed draft on and names the
 * connected bot from the reply. The tag and the line about linked users come from the record, not
 * from the draft.
 */
import { Link, Send } from 'lucide-react';
import { SettingsDeskApi } from '../../../api/desks/settings_calls';
import { Form } from '../../../kit/fields/form';
import { TextField } from '../../../kit/fields/text_field';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Text } from '../../../kit/look/text';
import { usePage } from '../../../kit/page/page_context';
import { asFlag, asInt, asList, asText, type JsonMap } from '../../../util/parse';
import { Tag } from '../../shared/tag';
import { useSettingsForm } from '../use_settings_form';
import { About, ChannelCard } from './channel_card';

const TELEGRAM = {
  read: SettingsDeskApi.adminTelegram,
  // The stored chat ids become one editable line: a list of 12 and 34 turns into "12, 34". The
  // token isn't filled in from the record.
  draftOf: (record: JsonMap) => ({
    token: '',
    chats: asList(record.admin_chats).map(asText).join(', '),
  }),
  secret: 'token',
} as const;

/** The bot through which students write to support, and administrators work. */
export function TelegramCard() {
  const page = usePage();
  const telegram = useSettingsForm(TELEGRAM);
  const { save: send, draft, set, record = {}, isSaving } = telegram;
  const isOn = asFlag(record.enabled);
  const save = async () => {
    // The chats come first and the token second. A token that is blank after trimming goes out as
    // null, so spaces alone don't count as a new token.
    const { bot } = await send(({ token, chats }) =>
      SettingsDeskApi.adminTelegramSetup(chats.trim(), token.trim() || null),
    );
    // Without a bot name in the reply, the message just says that the settings were stored.
    const name = asText(bot);
    if (page.shown) showSnack(name ? `@${name} যুক্ত হয়েছে` : 'সংরক্ষিত হয়েছে');
  };
  return (
    <ChannelCard
      of={telegram}
      icon={Send}
      color="blue"
      title="টেলিগ্রাম বট"
      tags={() =>
        isOn ? <Tag color="blue">{`@${asText(record.bot)}`}</Tag> : <Tag color="grey">বন্ধ</Tag>
      }
      about={() => (
        <About>
          শিক্ষার্থী বটে লিখলে তা সাপোর্ট টিকিট হয়ে বসে, আর আপনি টেলিগ্রাম থেকেই উত্তর দিতে, পেমেন্ট অনুমোদন
          করতে, পরীক্ষার সময় বাড়াতে ও ব্লক তুলতে পারবেন।
        </About>
      )}
    >
      <Form onSubmit={save}>
        <TextField
          small
          obscured
          label={isOn ? 'নতুন টোকেন বসাতে চাইলে' : 'বট টোকেন (@BotFather)'}
          hint="1234567890:AAH…"
          value={draft.token}
          onChange={set('token')}
        />
        <TextField
          small
          label="অ্যাডমিন chat id (কমা দিয়ে আলাদা)"
          helper="খালি রাখলেও চলে — যে অ্যাডমিন বটে /start করবেন তিনি নিজে থেকেই ক্ষমতা পাবেন।"
          value={draft.chats}
          onChange={set('chats')}
        />
        <Button submit busy={false} fill="blue" icon={<Link size={18} />}>
          {isSaving ? 'যুক্ত করা হচ্ছে…' : 'বট যুক্ত করুন'}
        </Button>
      </Form>
      {isOn && (
        <Text note>
          {`যুক্ত আছেন ${asInt(record.linked_users) ?? 0} জন (অ্যাডমিন ${asInt(record.linked_admins) ?? 0})। টেলিগ্রামে @${asText(record.bot)} খুলে /start লিখুন, তারপর /help।`}
        </Text>
      )}
    </ChannelCard>
  );
}
