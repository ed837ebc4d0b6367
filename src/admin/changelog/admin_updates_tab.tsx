/*
 * Lists the client's versions as cards, the first few at once and the others after a press on the
 * button. The number of unseen versions is taken when the tab is first rendered, and after that
 * they are marked as seen. Both the head and the cards rely on UPDATES beginning with the latest
 * version.
 */
import { BadgeAlert, ChevronDown, Smartphone } from 'lucide-react';
import { useEffect, useState } from 'react';
import { webHost } from '../../api/backend_address';
import { Button } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { Page } from '../../kit/page/page';
import { bn } from '../../util/digits';
import {
  adminUpdatesSeen,
  adminUpdatesUnseen,
  markAdminUpdatesSeen,
} from '../shared/updates/seen_updates';
import { UPDATES } from '../shared/updates/updates';
import { UpdateCard } from './update_card';

/** How many versions are shown at first. */
const FIRST = 4;

/** What each version of the client brought; those since the last visit are marked. */
export function AdminUpdatesTab() {
  // New versions keep their mark for as long as the page is open.
  const [fresh] = useState(() => adminUpdatesUnseen(adminUpdatesSeen.now));
  // Effects run after the first render, so fresh has been counted by the time the versions are
  // marked. Marking them during rendering, before the count, would leave no card with a mark.
  useEffect(markAdminUpdatesSeen, []);
  // Nothing sets this back to false: the full list stays until the tab is mounted anew.
  const [isWhole, setWhole] = useState(false);
  // With 10 versions the button offers the 6 that are not shown yet.
  const older = UPDATES.length - FIRST;
  // An end of undefined makes slice take the whole list. Both slices start at 0, so a card keeps
  // its index when the list grows: with fresh at 2, the cards 0 and 1 are marked either way.
  return (
    <Page embedded>
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={10}>
          <Head />
          {UPDATES.slice(0, isWhole ? undefined : FIRST).map((update, at) => (
            <UpdateCard key={update.version} update={update} fresh={at < fresh} newest={at === 0} />
          ))}
          {!isWhole && (
            <Row justify="center">
              <Button kind="text" icon={<ChevronDown size={20} />} onPress={() => setWhole(true)}>
                {`পুরনো সংস্করণ দেখুন (${bn(older)}টি)`}
              </Button>
            </Row>
          )}
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

function Head() {
  // Takes the first entry, so UPDATES must not be empty: destructuring undefined would throw.
  const [{ version, date }] = UPDATES;
  return (
    <Column gap={4} padding={[0, 0, 6, 0]}>
      <Row gap={8}>
        <Icon of={BadgeAlert} size={22} color="brand" />
        <Text heading={2}>নতুন আপডেট</Text>
      </Row>
      <Text note>{`সর্বশেষ সংস্করণ v${version} · ${date}`}</Text>
      <Row
        gap={10}
        align="start"
        background="gold-wash"
        border="gold-line"
        radius={12}
        padding={12}
        margin={[8, 0, 0, 0]}
      >
        <Icon of={Smartphone} size={20} color="deep-gold" />
        <Text size={13.5} grow>
          {`ফোনের অ্যাপে (APK) আছে v${version} পর্যন্ত। এর পরের বদল এখন শুধু ওয়েবে (${webHost}/app)।`}
        </Text>
      </Row>
    </Column>
  );
}
