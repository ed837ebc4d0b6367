import './account_search.css';
import { useRef, useState } from 'react';
import { TextField } from '../../../kit/fields/text_field';
import { useDraft } from '../../../kit/fields/use_draft';
import { Button } from '../../../kit/look/button';
import { Box, Card } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { asText, isMap, type JsonMap } from '../../../util/parse';
import type { DialogWork } from '../dialogs/dialog_work';
import { type NewAccount, noAccount } from './new_account';

interface AccountSearch {
  contact: string;
  setContact: (text: string) => void;
  /**
   * The account with that contact, or null where there is none. The whole answer is null until the contact
   * has been looked up.
   */
  answer: { account: JsonMap | null } | null;
  search: () => void;
  /** The account to be opened where there is none. It begins with the contact that was looked up. */
  typed: NewAccount;
  set: (key: keyof NewAccount) => (text: string) => void;
}

/** Looks up who has a mobile number or e-mail address, before they are given a role. */
export function useAccountSearch(
  work: DialogWork,
  lookUp: (contact: string) => Promise<JsonMap>,
): AccountSearch {
  const [account, set] = useDraft(noAccount);
  const [contact, setContact] = useState('');
  const [answer, setAnswer] = useState<AccountSearch['answer']>(null);
  const typed = useRef('');
  const search = () => {
    const sent = contact.trim();
    if (!sent) return;
    void work.run(async () => {
      const { user, mobile, email } = await lookUp(sent);
      // The contact was changed meanwhile, so this answer is about somebody else.
      if (typed.current.trim() !== sent) return;
      setAnswer({ account: isMap(user) ? user : null });
      set('mobile')(asText(mobile));
      set('email')(asText(email));
    });
  };
  return {
    contact,
    setContact: (text) => {
      typed.current = text;
      setContact(text);
      setAnswer(null);
    },
    answer,
    search,
    typed: account,
    set,
  };
}

export const ContactRow = ({ of, work }: { of: AccountSearch; work: DialogWork }) => (
  <div className="contact-row">
    <TextField
      small
      autoFocus
      label="মোবাইল নম্বর বা ইমেইল"
      hint="01XXXXXXXXX"
      value={of.contact}
      onChange={of.setContact}
      inputMode="email"
      enterKeyHint="search"
      // Enter only looks for the account: pressed twice, it must not give somebody a role.
      onSubmit={of.search}
    />
    <Button fit disabled={work.busy} onPress={of.search}>
      {work.busy && !of.answer ? 'খুঁজছি…' : 'খুঁজুন'}
    </Button>
  </div>
);

/** The account that was found, with a note about what will become of it. */
export const FoundAccount = ({ account, note }: { account: JsonMap; note: string }) => (
  <Card padding={12}>
    <Text size={15} weight={700}>{`${asText(account.name)}  #${asText(account.id)}`}</Text>
    {asText(account.mobile) && <Text>{asText(account.mobile)}</Text>}
    {asText(account.email) && <Text>{asText(account.email)}</Text>}
    <Box padding={[6, 0, 0, 0]}>
      <Text note>{note}</Text>
    </Box>
  </Card>
);
