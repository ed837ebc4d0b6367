/*
 * Shows the console's own screen and groups, with the view of each page exchanged for a small
 * desk. The labels and the grouping still come from the real list, so a page added there turns up
 * here too. The frame sets sample counts before its screen first renders, then shows that screen
 * alone or inside a navigator next to an empty column.
 */
import { useState } from 'react';
import { AdminScreen } from '../src/admin/admin_screen';
import { countAlerts } from '../src/admin/alerts';
import { useConsole } from '../src/admin/console_context';
import { type ConsoleGroup, GROUPS } from '../src/admin/pages';
import { adminUpdatesSeen } from '../src/admin/shared/updates/seen_updates';
import { TextField } from '../src/kit/fields/text_field';
import { Button } from '../src/kit/look/button';
import { Column, Row } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { lazyPage } from '../src/kit/page/lazy_page';
import { InnerNavigator, useInnerNavigator } from '../src/kit/page/navigator_view';
import { Page } from '../src/kit/page/page';
import { usePage } from '../src/kit/page/page_context';

/** The console's frame around pages that need no backend. */
const ALL: readonly ConsoleGroup[] = GROUPS.map((group) => ({
  ...group,
  pages: group.pages.map((page) => ({
    ...page,
    view: lazyPage(async () => () => <Desk label={page.label} />),
  })),
}));

function Desk({ label }: { label: string }) {
  const page = usePage();
  const { go } = useConsole();
  // Kept in the desk alone, so a typed note is lost once the desk unmounts, which shows whether a
  // page was kept.
  const [note, setNote] = useState('');
  return (
    <Page embedded>
      <Column gap={12} padding={16}>
        <Text heading={2}>{label}</Text>
        <TextField label="নোট" value={note} onChange={setNote} />
        <Row gap={8}>
          <Button fit small onPress={() => go(13)}>
            সাপোর্টে যান
          </Button>
          <Button fit small onPress={() => void page.push(<Page title="ওপরের পাতা">{null}</Page>)}>
            ওপরে পাতা
          </Button>
        </Row>
      </Column>
    </Page>
  );
}

/** The console's frame with all its pages; beside a sidebar, as a wide window has it. */
export function ConsoleFrame({ beside }: { beside?: boolean }) {
  // A state initialiser runs during the first render, before the children, so the screen finds the
  // counts already set; an effect would come after them. What it sets lies outside the component
  // and outlasts it.
  useState(() => {
    countAlerts({ pending: 3, tickets: 2, newReports: 5, errors: 107 });
    adminUpdatesSeen.now = '1.5.8';
  });
  return beside ? <Beside /> : <AdminScreen groups={ALL} />;
}

/**
 * A component of its own because it calls a hook, which `ConsoleFrame` could not do in only one of
 * its branches.
 */
function Beside() {
  const inner = useInnerNavigator(<AdminScreen embedded groups={ALL} />);
  return (
    <Row align="stretch" height="100%">
      <Column width={264} background="surface" />
      <InnerNavigator navigator={inner} />
    </Row>
  );
}
