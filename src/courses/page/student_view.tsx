import { Eye, TriangleAlert } from 'lucide-react';
import { useLayoutEffect, useState } from 'react';
import { PreviewMode } from '../../api/preview_mode';
import { Pressable } from '../../kit/look/button';
import { Icon } from '../../kit/look/icon';
import { Column, ResponsiveCenter, Row } from '../../kit/look/layout';
import { Text } from '../../kit/look/text';
import { useValue } from '../../kit/look/use_value';
import { isUncovered, rootNavigator } from '../../kit/page/navigator';
import { usePage } from '../../kit/page/page_context';

/**
 * While the page stands, an administrator sees the client as a student who has bought nothing.
 * Answers whether it is so already: what is asked before that is answered to an administrator.
 */
export function useStudentView(preview: boolean): boolean {
  const [isSet, setIsSet] = useState(!preview);
  useLayoutEffect(() => {
    if (!preview) return;
    const before = PreviewMode.on;
    // Whoever watches the view must know by then that it is this page's own.
    PreviewMode.fromCourse = true;
    PreviewMode.asGuest.now = true;
    setIsSet(true);
    return () => {
      // The end of the session has ended the view, and the next person begins without it.
      if (!PreviewMode.fromCourse) return;
      PreviewMode.asGuest.now = before;
      PreviewMode.fromCourse = false;
    };
  }, [preview]);
  return isSet;
}

/**
 * At the foot of the page: whether it is seen as before the purchase or after it. `unconfirmed`: the
 * backend has answered, but not as to somebody who has bought nothing.
 */
export function StudentViewBar({ unconfirmed }: { unconfirmed: boolean }) {
  const asGuest = useValue(PreviewMode.asGuest);
  useTelling();
  return (
    <ResponsiveCenter maxWidth={720} padding={[10, 16, 12, 16]}>
      <Column gap={10}>
        <Row gap={10}>
          <Icon of={Eye} size={20} color="white" />
          <Text size={12.5} height={1.5} color="white" grow>
            {asGuest
              ? 'প্রিভিউ — যিনি কোর্সটি এখনো কেনেননি, তিনি ঠিক এই পাতাটাই দেখেন (দাম, গ্রুপ প্যাকেজ ও "কিনুন" সহ)।'
              : 'প্রিভিউ — যিনি কিনে ফেলেছেন, তিনি এই পাতাটা দেখেন।'}
          </Text>
        </Row>
        <Row gap={10}>
          <Choice label="না-কেনা অবস্থা" value={true} now={asGuest} />
          <Choice label="কেনা অবস্থা" value={false} now={asGuest} />
        </Row>
        {asGuest && unconfirmed && (
          <Row gap={10} align="start">
            <Icon of={TriangleAlert} size={18} color="gold" />
            <Text size={12.5} height={1.5} color="white" grow>
              সার্ভার এখনো এই প্রিভিউ চেনে না — API আপডেট না হওয়া পর্যন্ত আপনার নিজের (খোলা) দৃশ্যই দেখাচ্ছে।
            </Text>
          </Row>
        )}
      </Column>
    </ResponsiveCenter>
  );
}

/**
 * Tells that this page is the one on the screen. The ribbon of the student view goes then: the bar at this
 * page's foot says the same, and a phone has no room for both.
 */
function useTelling(): void {
  const page = usePage();
  useLayoutEffect(() => {
    const tell = () => {
      PreviewMode.isTold.now = isUncovered(page);
    };
    tell();
    const stops = [page.navigator, rootNavigator].map(({ pages }) => pages.watch(tell));
    return () => {
      for (const stop of stops) stop();
      PreviewMode.isTold.now = false;
    };
  }, [page]);
}

function Choice({ label, value, now }: { label: string; value: boolean; now: boolean }) {
  const isChosen = value === now;
  return (
    <Pressable
      grow
      padding={[10, 8]}
      radius={10}
      background={isChosen ? 'gold' : undefined}
      border={isChosen ? 'gold' : 'nav-grey'}
      pressed={isChosen}
      onPress={() => {
        PreviewMode.asGuest.now = value;
      }}
    >
      <Text size={14} weight={600} align="center" color={isChosen ? 'nav' : 'white'}>
        {label}
      </Text>
    </Pressable>
  );
}
