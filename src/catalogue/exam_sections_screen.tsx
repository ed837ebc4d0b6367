import { useEffect, useEffectEvent } from 'react';
import { ExamApi } from '../api/exam_calls';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Heading } from '../kit/page/bar';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { useReturn } from '../kit/page/page_context';
import { asMap, asText } from '../util/parse';
import { CategoryCard } from './category_card';

const TITLE = 'পরীক্ষা সেকশন';

interface Props {
  embedded?: boolean;
  /** False while another tab of the home is open. */
  shown?: boolean;
}

/** What the service prepares for, as a page or as a part of the home. */
export function ExamSectionsScreen({ embedded = false, shown = true }: Props) {
  const hub = useLoad(() => ExamApi.examHub(), []);
  // No button asks again after a failure. Who comes back does.
  const askAgain = () => {
    if (hub.state.is === 'failed') void hub.reload();
  };
  useReturn(askAgain);
  const opened = useEffectEvent(askAgain);
  useEffect(() => {
    if (shown) opened();
  }, [shown]);
  // Only a list can be pulled. The mark goes at once, and the list stays until the next one is there.
  const pull = () => void hub.pull();
  return (
    <Page
      title={TITLE}
      embedded={embedded}
      onPull={hub.state.is === 'loaded' ? pull : undefined}
      fill
    >
      <Loaded of={hub} retry={false}>
        {(categories) => (
          <ResponsiveCenter maxWidth={900} padding={16}>
            <Cards gap={14}>
              <Column gap={4}>
                <Heading>{TITLE}</Heading>
                <Text color="muted">
                  যে পরীক্ষার প্রস্তুতি নিচ্ছেন সেটি বেছে নিন — সব প্রশ্ন, মডেল টেস্ট ও অনুশীলন একসাথে।
                </Text>
              </Column>
              {categories.map(asMap).map((category, at) => (
                <CategoryCard key={asText(category.slug) || at} category={category} />
              ))}
            </Cards>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}
