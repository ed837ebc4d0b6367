import { type ReactNode, useState } from 'react';
import { Button } from '../../kit/look/button';
import { Column } from '../../kit/look/layout';
import { EachPart } from '../../kit/page/crash_card';
import { LongList } from '../../kit/page/long_list';

/** How many rows are shown at first. */
const FIRST = 5;

/** Shows the first rows of a list, as something stands below it, and a button for the others. */
export function FirstFew(props: { children: ReactNode[] /** On the button. */; all: string }) {
  const { children, all } = props;
  const [showsAll, setShowsAll] = useState(false);
  return (
    <>
      {showsAll ? (
        <LongList>{children}</LongList>
      ) : (
        <Column gap={10}>
          <EachPart>{children.slice(0, FIRST)}</EachPart>
        </Column>
      )}
      {children.length > FIRST && (
        <Button kind="text" onPress={() => setShowsAll(!showsAll)}>
          {showsAll ? 'কম দেখান' : all}
        </Button>
      )}
    </>
  );
}
