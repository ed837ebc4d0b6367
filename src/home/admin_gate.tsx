/*
 * Shows the admin screen at once if its code is here, and otherwise loads the code first.
 * AdminGate chooses between the two, and FirstEntry starts the preload and draws the screen as
 * soon as that has a value. Until then Coming shows the wait or a retry button, except for a
 * failure that isOutdated recognises, which is left to Loaded.
 */
import { CloudOff, RefreshCw } from 'lucide-react';
import { useState } from 'react';
import { Button, Spinner } from '../kit/look/button';
import { Icon } from '../kit/look/icon';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { isOutdated } from '../kit/page/lazy_code';
import { type Load, Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { AdminScreen } from '../pages';

/**
 * The one door to the console, whose code only administrators load, and only when they enter.
 * Embedded, it stands beside the sidebar.
 */
export function AdminGate({ embedded = false }: { embedded?: boolean }) {
  // useState gets the function itself and calls it on the first render only. The answer then stays
  // fixed while the gate is mounted: were it read anew on each render, code that arrived through
  // FirstEntry could switch the branch and mount the open console afresh.
  const [isHere] = useState(AdminScreen.isHere);
  return isHere ? <AdminScreen embedded={embedded} /> : <FirstEntry embedded={embedded} />;
}

function FirstEntry({ embedded }: { embedded: boolean }) {
  const code = useLoad(AdminScreen.preload, [], { again: 'never' });
  if (code.value) return <AdminScreen embedded={embedded} />;
  const isOld = code.state.is === 'failed' && isOutdated(code.state.failure);
  // The child of Loaded draws nothing because a value never gets this far: it has led to
  // AdminScreen above.
  return (
    <Page title={embedded ? undefined : 'অ্যাডমিন'} embedded={embedded} fill>
      {isOld ? <Loaded of={code}>{() => null}</Loaded> : <Coming code={code} />}
    </Page>
  );
}

/**
 * Whatever isn't pending is shown as a failed load here, since FirstEntry has already dealt with a
 * value and with outdated code.
 */
function Coming({ code }: { code: Load<unknown> }) {
  return (
    <Column grow align="center" justify="center" gap={14} padding={28}>
      {code.state.is === 'pending' ? (
        <>
          <Spinner color="primary" />
          <Text color="muted">অ্যাডমিন প্যানেল নামছে…</Text>
        </>
      ) : (
        <>
          <Icon of={CloudOff} size={38} color="muted" />
          <Text align="center">
            অ্যাডমিন প্যানেলের অংশটি নামানো গেল না। ইন্টারনেট দেখে আবার চেষ্টা করুন — না হলে পাতাটি একবার রিফ্রেশ করুন।
          </Text>
          <Button fit icon={<RefreshCw size={20} />} onPress={() => code.reload()}>
            আবার চেষ্টা করুন
          </Button>
        </>
      )}
    </Column>
  );
}
