/*
 * Opens pages of the console from the gallery and shows a few of its small parts under the
 * buttons. The plans need data, so their button logs in before it pushes the page; the two frames
 * are pushed without that.
 */
import type { ReactNode } from 'react';
import { PlansTab } from '../src/admin/plans/plans_tab';
import { StudentProfileButton } from '../src/admin/shared/accounts/student_profile_button';
import { CopyField } from '../src/admin/shared/copy_field';
import { CountDot } from '../src/admin/shared/count_dot';
import { AccountApi } from '../src/api/account_calls';
import { Button } from '../src/kit/look/button';
import { Row } from '../src/kit/look/layout';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';
import { ConsoleFrame } from './console_frame';
import { Section } from './section';

/** Pages of the console, as its frame will hold them, with the stand-in backend's administrator. */
export function Console() {
  const page = usePage();
  const open = async (view: ReactNode) => {
    // Awaited before the push, so that whatever the view requests on mounting goes out after the
    // login call.
    await page.attempt(() => AccountApi.login('01000000004', 'porikkha'));
    void page.push(view);
  };
  // Only described here: `PlansTab` mounts, and can ask for its data, once the page is pushed.
  const plans = (
    <Page title="কন্ট্রোল রুম">
      <PlansTab />
    </Page>
  );
  // The samples include edge values: a three-digit count, an ID with spaces around it, and a
  // number that is only a space.
  return (
    <Section title="Console">
      <Row gap={8} wrap>
        <Button fit small onPress={() => open(plans)}>
          প্ল্যান
        </Button>
        <Button fit small onPress={() => void page.push(<ConsoleFrame />)}>
          কনসোল
        </Button>
        <Button fit small onPress={() => void page.push(<ConsoleFrame beside />)}>
          পাশে কনসোল
        </Button>
        <CountDot count={7} color="orange" />
        <CountDot count={100} color="orange" />
      </Row>
      <Row gap={8}>
        <CopyField value=" CKATKXJ " label="TrxID" placeholder="—" />
        <CopyField value=" " label="মোবাইল" placeholder="নম্বর নেই" />
        <StudentProfileButton senderNumber="01000000077" />
      </Row>
    </Section>
  );
}
