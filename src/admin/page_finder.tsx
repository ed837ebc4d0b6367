/*
 * Shows the console's pages as buttons, by group or as search results. What is typed goes through
 * search into the query, and findPages turns the query into null or a list. Null means that the
 * groups are shown; a list, even an empty one, replaces them. Buttons and the Enter key both end
 * in onOpen with a page's number.
 */
import './page_finder.css';
import { LayoutGrid } from 'lucide-react';
import { useRef, useState } from 'react';
import { SearchBox } from '../kit/fields/search_box';
import { Icon } from '../kit/look/icon';
import { Column, Divider, Row } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { findPages } from './find_pages';
import { PageButton } from './page_button';
import type { ConsoleGroup, ConsolePage } from './pages';

interface PageFinderProps {
  groups: readonly ConsoleGroup[];
  at: number;
  onOpen: (page: number) => void;
}

/** All pages of the console on a sheet, and a search over them. */
export function PageFinder({ groups, at, onOpen }: PageFinderProps) {
  const [query, setQuery] = useState('');
  // A shorter list leaves the field where somebody types.
  const sheet = useRef<HTMLDivElement>(null);
  // Undefined until the first search, so the sheet takes its natural height before that.
  const [height, setHeight] = useState<number>();
  // The height is measured before the query changes, while the full list still stands. If the
  // parent is 640 pixels high at the first letter, 640 stays the least height for later searches,
  // because a height once known isn't measured again.
  const search = (typed: string) => {
    setHeight(height ?? sheet.current?.parentElement?.clientHeight);
    setQuery(typed);
  };
  // Enter opens the first of these, and does nothing when this is null or empty.
  const found = findPages(groups, query);
  const grid = (pages: readonly ConsolePage[]) => (
    <div className="page-finder-grid">
      {pages.map((page) => (
        <PageButton key={page.number} page={page} at={at} onOpen={onOpen} />
      ))}
    </div>
  );
  // Counts the pages of all groups given, whatever is typed.
  const all = groups.reduce((sum, { pages }) => sum + pages.length, 0);
  return (
    <div ref={sheet} className="page-finder" style={{ minHeight: height }}>
      <Column gap={10} padding={[0, 16, 12, 16]}>
        <Row gap={8}>
          <Icon of={LayoutGrid} size={20} color="brand" />
          <Text heading={2} grow>
            সব পাতা
          </Text>
          <Text mono size={9.5} color="muted">{`${all}টি`}</Text>
        </Row>
        <SearchBox
          hint="খুঁজুন… যেমন: শিক্ষক, প্রশ্ন, পেমেন্ট"
          onChange={search}
          onEnter={() => found?.[0] && onOpen(found[0].number)}
          autoFocus
        />
      </Column>
      <Divider />
      <div className="page-finder-list">
        {found === null &&
          groups.map((group) => (
            <section key={group.number}>
              <Row gap={6}>
                <Icon of={group.icon} size={14} color="brand" />
                <Text size={12} heading={3} whole>
                  {group.label}
                </Text>
                <Divider />
                <Text mono size={9.5} color="muted">
                  {group.pages.length}
                </Text>
              </Row>
              {grid(group.pages)}
            </section>
          ))}
        {found?.length === 0 && (
          <Text align="center" color="muted">
            কিছু মিলল না
          </Text>
        )}
        {found && grid(found)}
      </div>
    </div>
  );
}
