/*
 * Sends a notice to all users from a small form and lists the earlier ones below it. A press of
 * the button trims the draft, refuses an empty title, and sends the rest through a sure request
 * built by sureNotice, which can search the sent notices for one whose answer was lost. Success
 * ends in `done`, reached either straight from `send` or through the callback given to
 * useSureRequest.
 */
import { Megaphone } from 'lucide-react';
import { useState } from 'react';
import { Form } from '../../../kit/fields/form';
import { TextField } from '../../../kit/fields/text_field';
import { useDraft } from '../../../kit/fields/use_draft';
import { useSureRequest } from '../../../kit/fields/use_sure_request';
import { showSnack } from '../../../kit/layers/messenger';
import { Button } from '../../../kit/look/button';
import { Empty } from '../../../kit/look/empty';
import { Column, ResponsiveCenter } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Cards } from '../../../kit/page/crash_card';
import { Loaded, useLoad } from '../../../kit/page/load';
import { Page } from '../../../kit/page/page';
import { usePage } from '../../../kit/page/page_context';
import { Renewing } from '../../../kit/page/renewing';
import { useUnsaved } from '../../../kit/page/unsaved';
import { Refusal } from '../../../util/failure';
import { SentNotice } from './sent_notice';
import { sentNotices, sureNotice } from './sure_notice';

/** Tells everybody something at once, and shows what they were told lately. */
export function NotifyTab() {
  const page = usePage();
  const notices = useLoad(sentNotices, []);
  const [draft, set, reset] = useDraft(() => ({ title: '', body: '' }));
  // The draft as it was when last sent. The callback of useSureRequest is told no notice, so this
  // is where it finds which one was meant.
  const [sent, setSent] = useState(draft);
  // Takes the draft as typed, not the trimmed notice, so that `reset` gets the same text that the
  // fields held.
  const done = (notice: typeof draft) => {
    reset(notice);
    // The message is skipped when the page is not shown, but the draft is reset either way.
    if (page.shown) showSnack('সব ইউজারকে নোটিফিকেশন পাঠানো হয়েছে ✓');
  };
  const telling = useSureRequest('notice', sureNotice, () => done(sent), notices.value);
  // Blanks alone don't count as unsaved text, in line with the trimming in `send`.
  useUnsaved(Boolean(draft.title.trim() || draft.body.trim()));

  const send = async () => {
    const notice = { title: draft.title.trim(), body: draft.body.trim() };
    // Thrown before anything is stored or sent. The second argument matches the `data-key` of the
    // title field, which ties the refusal to it. An empty body passes, as it is optional.
    if (!notice.title) throw new Refusal('শিরোনাম দিন', 'title');
    // Must come before the request, so that the draft is already on record if the answer is lost.
    setSent(draft);
    await telling.send(notice);
    // Reached only when sending succeeded; a failure leaves the text in the form. It uses `draft`,
    // because `sent` still has its older value within this run of the function.
    done(draft);
  };

  return (
    <Page embedded head={<Renewing of={notices} />}>
      <ResponsiveCenter maxWidth={720} padding={16}>
        <Column gap={14}>
          <Text heading={2}>সবাইকে নোটিফিকেশন পাঠান</Text>
          <Text note>
            সব ইউজারের নোটিফিকেশন সেন্টারে (🔔) দেখাবে। লাইভ কুইজ শিডিউল করলে অটো-নোটিফিকেশন যায়।
          </Text>
          <Form onSubmit={send}>
            <TextField
              label="শিরোনাম"
              value={draft.title}
              onChange={set('title')}
              data-key="title"
            />
            <TextField
              label="বিবরণ (ঐচ্ছিক)"
              lines={[3, 6]}
              value={draft.body}
              onChange={set('body')}
            />
            <Button submit icon={<Megaphone size={20} />}>
              পাঠান
            </Button>
          </Form>
          <Text heading={2}>সম্প্রতি পাঠানো</Text>
          <Loaded of={notices}>
            {(list) =>
              list.length > 0 ? (
                <Cards gap={8}>
                  {list.map((notice, at) => (
                    // biome-ignore lint/suspicious/noArrayIndexKey: the rows have no id, and hold nothing
                    <SentNotice key={at} notice={notice} />
                  ))}
                </Cards>
              ) : (
                <Empty small>এখনো কিছু পাঠানো হয়নি।</Empty>
              )
            }
          </Loaded>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
