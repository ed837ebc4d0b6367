/*
 * Lists the blocked accounts in a sheet and unblocks them one at a time. Pressing the button on a
 * row reads the list anew, asks for confirmation with the figures just read, and only then sends
 * the request. After each of these waits the code checks that the sheet is still shown, and stops
 * quietly if it is not. The number of countable events is worked out in one place, so the row and
 * the question derive it alike.
 */
import { Empty } from '../../../kit/look/empty';
import './blocked_users_sheet.css';
import { Ban, LockOpen, X } from 'lucide-react';
import { useContext } from 'react';
import { ReportsDeskApi } from '../../../api/desks/reports_calls';
import { confirm } from '../../../kit/layers/dialog';
import { showSnack } from '../../../kit/layers/messenger';
import { Button, IconButton } from '../../../kit/look/button';
import { Icon } from '../../../kit/look/icon';
import { Card, Column, Row } from '../../../kit/look/layout';
import { Text } from '../../../kit/look/text';
import { Loaded, useLoad } from '../../../kit/page/load';
import { LongList } from '../../../kit/page/long_list';
import { LayerContext, usePage } from '../../../kit/page/page_context';
import { asInt, asRecords, asText, type RecordMap } from '../../../util/parse';
import { NameWithId } from '../../../widgets/people/student_id';

/** The blocked accounts, each with the button that unblocks it. */
export function BlockedUsersSheet() {
  const page = usePage();
  // The `!` means that this component must be rendered inside a layer. Without one, the first use
  // of `layer` would throw.
  const layer = useContext(LayerContext)!;
  const accounts = useLoad(ReportsDeskApi.adminBlockedUsers, []);

  const unblock = async (seen: RecordMap) => {
    // Read anew, as the question names the number of events by now, and a colleague may have unblocked the
    // account.
    let account: RecordMap | undefined;
    await page.attempt(async () => {
      // Looks for the same id in the fresh list. `account` stays undefined if the read fails or
      // the account is no longer blocked, so the next check covers both cases.
      account = asRecords((await accounts.newest()).items).find(({ id }) => id === seen.id);
    });
    if (!account || !layer.shown) return;
    const { id } = account;
    // Built from the fresh record, not from `seen`. If the row was drawn with 2 events and there
    // are 3 by now, the question says 3.
    const sure = await confirm(page, {
      title: 'ব্লক তুলে দেবেন?',
      text: whatFollows(account),
      no: 'থাক',
      yes: 'ব্লক তুলুন',
    });
    // The sheet may have been closed while the question stood open, so a yes counts only if the
    // sheet is still shown.
    if (!sure || !layer.shown) return;
    await page.attempt(async () => {
      const reply = await ReportsDeskApi.adminBlockUser(id);
      // The account is unblocked by this point; leaving here only skips the message.
      if (!layer.shown) return;
      // A reply without a count is taken as 0 and gives the short message, while 3 gives the one
      // that names 3 waived events.
      const waived = asInt(reply.waived_count) ?? 0;
      showSnack(waived < 1 ? 'ব্লক তোলা হলো' : `ব্লক তোলা হলো — ${waived} টি ঘটনা মাফ করা হয়েছে`);
    });
  };

  return (
    <Column padding={[0, 0, 16, 0]}>
      <div className="blocked-head">
        <Row gap={8} padding={[4, 6, 8, 16]}>
          <Icon of={Ban} size={20} color="error" />
          <Text heading={2} grow>
            ব্লক করা আইডি
          </Text>
          <IconButton icon={<X size={22} />} label="বন্ধ করুন" onPress={() => layer.close()} />
        </Row>
      </div>
      <Column padding={[0, 16]}>
        <Loaded of={accounts}>
          {({ items }) => {
            const rows = asRecords(items);
            if (rows.length === 0) return <Empty>কারো আইডি ব্লক করা নেই।</Empty>;
            return (
              <LongList>
                {rows.map((account) => (
                  <BlockedAccount
                    key={account.id}
                    account={account}
                    onUnblock={() => unblock(account)}
                  />
                ))}
              </LongList>
            );
          }}
        </Loaded>
      </Column>
    </Column>
  );
}

/** Events that count towards the next block. */
const countable = (account: RecordMap): number => asInt(account.countable) ?? 0;

function whatFollows(account: RecordMap): string {
  const count = countable(account);
  // The middle paragraph appears only when there are events to waive: a count of 2 gives three
  // paragraphs, a count of 0 gives two, as spreading an empty array adds nothing.
  return [
    `${asText(account.name)} আবার লগইন করে পরীক্ষা দিতে পারবেন।`,
    ...(count > 0 ? [`আগের ${count} টি ঘটনা মাফ হয়ে যাবে — নইলে পরের বার ধরা পড়লেই আবার ব্লক হতো।`] : []),
    'ব্লকের সময় তাঁর লগইন টোকেন মুছে ফেলা হয়েছিল, তাই তাঁকে আবার লগইন করতে হবে — অ্যাপে সে কথা জানিয়ে দেওয়া হবে।',
  ].join('\n\n');
}

function BlockedAccount(props: { account: RecordMap; onUnblock: () => Promise<void> }) {
  const { account } = props;
  // Either text may be empty, and its line is then left out of the card.
  const [reason, since] = [asText(account.blocked_reason), asText(account.blocked_label)];
  const count = countable(account);
  return (
    <Card gap={6} padding={12} data-key={`blocked-${account.id}`}>
      <NameWithId
        compact
        id={account.id}
        name={`${asText(account.name)} • ${asText(account.mobile)}`}
      />
      {reason && <Text size={13.5}>{reason}</Text>}
      {since && <Text note>{since}</Text>}
      <Row gap={8}>
        <Text note grow>
          {count > 0 && `গণনায় ${count} টি ঘটনা`}
        </Text>
        <Button small fit icon={<LockOpen size={16} />} onPress={props.onUnblock}>
          ব্লক তুলুন
        </Button>
      </Row>
    </Card>
  );
}
