/*
 * Puts together the profile page: the person's data, mobile number and password, then links, dark
 * mode, the messenger and signing out everywhere. It owns two loads, the person and the exam
 * categories, and passes both to `OwnDataCard`. Only the cards inside `Loaded` wait for the
 * person; the rest is drawn regardless. The password form gets the mobile number as its username,
 * or the email where there is no number.
 */
import { Moon, Phone, RectangleEllipsis } from 'lucide-react';
import { AccountApi } from '../api/account_calls';
import { ExamApi } from '../api/exam_calls';
import { Fold } from '../kit/look/fold';
import { Box, Card, Column, Divider, ResponsiveCenter } from '../kit/look/layout';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { asText, type JsonMap } from '../util/parse';
import { DarkMode } from '../widgets/dark_mode';
import { MyIdCard } from '../widgets/people/my_id_card';
import { MessengerLink } from './messenger_link';
import { MobileChange } from './mobile_change';
import { OwnDataCard } from './own_data_card';
import { PasswordChange } from './password_change';
import { ProfileLinks } from './profile_links';
import { SignOutEverywhere } from './sign_out_everywhere';
import { readCategories } from './target_track';

/** Who the signed-in person is, and what belongs to the account. */
export function ProfileScreen({ embedded = false }: { embedded?: boolean }) {
  const person = useLoad(() => AccountApi.me(), []);
  // Kept apart from the person, so the cards need not wait for the categories: `OwnDataCard` takes
  // the load itself and copes with a missing value.
  const categories = useLoad(async () => readCategories(await ExamApi.categories()), [], {
    again: 'never',
  });
  // Both requests start together, and the pull ends when both have, or as soon as one fails.
  const pull = () => Promise.all([person.pull(), categories.reload()]);
  return (
    <Page title="প্রোফাইল" embedded={embedded} onPull={pull}>
      <ResponsiveCenter maxWidth={720} padding={16}>
        <Column gap={14}>
          <MyIdCard />
          {/* As high as what comes, so that the cards below stay where they are. */}
          <Box minHeight={453}>
            <Loaded of={person}>
              {(me) => (
                <Column gap={14}>
                  <OwnDataCard person={person} categories={categories} />
                  <Card padding={[4, 16]}>
                    <Fold icon={<Phone size={20} />} title={mobileTitle(me)}>
                      <MobileChange me={me} />
                    </Fold>
                    <Divider />
                    <Fold icon={<RectangleEllipsis size={20} />} title="পাসওয়ার্ড বদলান">
                      <PasswordChange username={asText(me.mobile) || asText(me.email)} />
                    </Fold>
                  </Card>
                </Column>
              )}
            </Loaded>
          </Box>
          <ProfileLinks />
          <Card padding={[4, 16]}>
            <DarkMode icon={<Moon size={20} />} />
          </Card>
          <MessengerLink />
          <SignOutEverywhere />
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}

/**
 * Names the fold so that the number and its state can be read while it is closed.
 */
function mobileTitle({ mobile, mobile_verified }: JsonMap): string {
  const number = asText(mobile);
  if (!number) return 'মোবাইল নম্বর';
  // Only an explicit false adds the note. A record with mobile "01700" and no `mobile_verified`
  // gives just the number, in line with `MobileChange`, which also tests for false.
  return `মোবাইল নম্বর: ${number}${mobile_verified === false ? ' (যাচাই হয়নি)' : ''}`;
}
