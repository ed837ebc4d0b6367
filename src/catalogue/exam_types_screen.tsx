/*
 * Shows a tile for each kind of exam and below them the tools for all exams. Nothing is loaded
 * here, so it stands on a plain Page and sets its own width and gaps, where CataloguePage would
 * ask for a load. A kind's tile opens its exams across all tracks, and the empty scope limits the
 * tools to no track or kind.
 */
import { Bookmark } from 'lucide-react';
import { Column, ResponsiveCenter } from '../kit/look/layout';
import { Page } from '../kit/page/page';
import { usePage } from '../kit/page/page_context';
import { BookmarksScreen, ExamBrowseScreen } from '../pages';
import { EXAM_TYPES } from '../widgets/exams/exam_types';
import { Tile, Tiles } from '../widgets/tiles/tiles';
import { Section } from './catalogue_page';
import { ScopeTools } from './scope_tools';

/** The kinds of exams, and the tools for all of them. */
export function ExamTypesScreen() {
  const page = usePage();
  // The tiles carry no counts, as there is no reply to take them from. A kind without exams is
  // therefore shown as well, and its page then has only the empty notice.
  return (
    <Page title="পরীক্ষার ধরন">
      <ResponsiveCenter maxWidth={760} padding={16}>
        <Column gap={20}>
          <Tiles>
            {EXAM_TYPES.map(({ code, name, icon }) => (
              <Tile
                key={code}
                icon={icon}
                label={name}
                onPress={() => page.push(<ExamBrowseScreen type={code} title={name} />)}
              />
            ))}
          </Tiles>
          <Section title="আরও দেখুন">
            <ScopeTools scope={{}}>
              <Tile icon={Bookmark} label="বুকমার্ক" onPress={() => page.push(<BookmarksScreen />)} />
            </ScopeTools>
          </Section>
        </Column>
      </ResponsiveCenter>
    </Page>
  );
}
