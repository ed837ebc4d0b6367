/*
 * Tries out small helpers that need little more than a call: a search over a fixed list, two ways
 * to copy a link, the notice for a locked feature and the check for a wide window. The search box
 * reports its text into `query`, and each render filters the names afresh.
 */
import { useState } from 'react';
import { SearchBox } from '../src/kit/fields/search_box';
import { copyToClipboard, showManualCopy } from '../src/kit/layers/copy_text';
import { showLockedMessage } from '../src/kit/layers/locked_notice';
import { Button } from '../src/kit/look/button';
import { Row } from '../src/kit/look/layout';
import { Text } from '../src/kit/look/text';
import { useIsWide } from '../src/kit/look/wide';
import { usePage } from '../src/kit/page/page_context';
import { searchMatch } from '../src/util/search';
import { Section } from './section';

const LINK = 'https://example.org/app/?exam=57';
/**
 * Each name is also its React key, so keep them distinct. The mix of Bangla and Latin script with
 * digits gives the search different things to match.
 */
const PEOPLE = ['তানিয়া রহমান ১২', 'করিম উদ্দিন ৭', 'Shafiq Ahmed 21'];

export function Helpers() {
  const page = usePage();
  const wide = useIsWide();
  // `searchMatch` takes a list of texts, which is why each single name is wrapped in an array.
  const [query, setQuery] = useState('');
  return (
    <Section title="SearchBox, copyToClipboard, showLockedMessage, useIsWide">
      <SearchBox hint="নাম বা আইডি দিয়ে খুঁজুন…" onChange={setQuery} />
      {PEOPLE.filter((name) => searchMatch(query, [name])).map((name) => (
        <Text key={name}>{name}</Text>
      ))}
      <Row gap={8} wrap>
        <Button fit small onPress={() => void copyToClipboard(page, LINK)}>
          লিংক কপি করুন
        </Button>
        <Button fit small onPress={() => void showManualCopy(page, LINK, 'লিংক')}>
          হাতে কপি
        </Button>
        <Button fit small onPress={() => showLockedMessage('বিষয়ভিত্তিক অনুশীলন')}>
          বন্ধ ফিচার
        </Button>
      </Row>
      <Text color="muted">{wide ? 'চওড়া জানালা' : 'সরু জানালা'}</Text>
    </Section>
  );
}
