import { useState } from 'react';
import { Button } from '../src/kit/button';
import { copyToClipboard, showManualCopy } from '../src/kit/copy_text';
import { Row } from '../src/kit/layout';
import { showLockedMessage } from '../src/kit/locked_notice';
import { usePage } from '../src/kit/page_context';
import { SearchBox } from '../src/kit/search_box';
import { Text } from '../src/kit/text';
import { useIsWide } from '../src/kit/wide';
import { searchMatch } from '../src/util/search';
import { Section } from './section';

const LINK = 'https://example.org/app/?exam=57';
const PEOPLE = ['তানিয়া রহমান ১২', 'করিম উদ্দিন ৭', 'Shafiq Ahmed 21'];

export function Helpers() {
  const page = usePage();
  const wide = useIsWide();
  const [query, setQuery] = useState('');
  return (
    <Section title="SearchBox, copyToClipboard, showLockedMessage, useIsWide">
      <SearchBox hint="নাম বা আইডি দিয়ে খুঁজুন…" onChange={setQuery} />
      {PEOPLE.filter((name) => searchMatch(query, [name])).map((name) => (
        <Text key={name}>{name}</Text>
      ))}
      <Row gap={8} wrap>
        <Button fit small onPress={() => void copyToClipboard(page, LINK)}>
          লিংক কপি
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
