import { ExamApi } from '../api/exam_calls';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Heading } from '../kit/page/bar';
import { Cards } from '../kit/page/crash_card';
import { Loaded, useLoad } from '../kit/page/load';
import { Page } from '../kit/page/page';
import { asMap, asText } from '../util/parse';
import { CategoryCard } from './category_card';

const TITLE = 'পরীক্ষা সেকশন';

/** What the service prepares for, as a page or as a part of the home. */
export function ExamSectionsScreen({ embedded = false }: { embedded?: boolean }) {
  const hub = useLoad(() => ExamApi.examHub(), []);
  // Only a list can be pulled. The mark goes at once, and the list stays until the next one is there.
  const pull = () => void hub.pull();
  return (
    <Page title={TITLE} embedded={embedded} onPull={hub.value ? pull : undefined} fill>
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
