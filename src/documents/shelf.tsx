/*
 * Lays out a category as named groups of tracks, followed by the documents that `looseOf` picks
 * out. Groups and tracks come from the category's own `shelf` data, while the separate document
 * list feeds only that last group. A track's card either answers with a short message, when it is
 * locked, or pushes the screen with that track's folders. That screen gets just ids and labels
 * from here, and loads the rest itself.
 */
import { FolderOpen, Lock } from 'lucide-react';
import { showSnack } from '../kit/layers/messenger';
import { Icon } from '../kit/look/icon';
import { IconSquare } from '../kit/look/icon_square';
import { Column } from '../kit/look/layout';
import { Text } from '../kit/look/text';
import { Cards } from '../kit/page/crash_card';
import { usePage } from '../kit/page/page_context';
import { TrackDocsScreen } from '../pages';
import { bn } from '../util/digits';
import {
  asFlag,
  asInt,
  asList,
  asMap,
  asRecords,
  asText,
  type JsonMap,
  type RecordMap,
} from '../util/parse';
import { DocumentCards } from './document_cards';
import { Entry } from './entry';
import { looseOf } from './folders';

interface Props {
  category: JsonMap;
  documents: RecordMap[];
}

/** The tracks that students prepare for, each with its own folders and its old exams. */
export function Shelf({ category, documents }: Props) {
  // When this is empty the whole last group is left out, heading included.
  const loose = looseOf(documents);
  return (
    <Cards gap={18}>
      <Text note>তাকে ট্যাপ করলে ঐ তাকের পিডিএফ ফোল্ডার ও পরীক্ষার আর্কাইভ।</Text>
      {asList(category.shelf)
        .map(asMap)
        .map((group, at) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a group is known by its place
          <Group key={at} name={asText(group.name)}>
            <Cards gap={10}>
              {asRecords(group.tracks).map((track) => (
                <TrackBox key={track.id} track={track} category={category} />
              ))}
            </Cards>
          </Group>
        ))}
      {loose.length > 0 && (
        <Group name="আরও ফাইল">
          <DocumentCards documents={loose} />
        </Group>
      )}
    </Cards>
  );
}

const Group = ({ name, children }: { name: string; children: React.ReactNode }) => (
  <Column gap={10}>
    <Text heading={2}>{name}</Text>
    {children}
  </Column>
);

/**
 * The category comes along only for its key and label, which the pushed screen needs to load and
 * title itself.
 */
function TrackBox({ track, category }: { track: RecordMap; category: JsonMap }) {
  // Called before the branch on the lock: hooks must run in the same order on every render, even
  // when a track is unlocked between two of them.
  const page = usePage();
  const name = asText(track.name);
  // A locked track keeps its place in the group, but its tap never navigates.
  if (asFlag(track.is_locked)) {
    return (
      <Entry
        icon={<IconSquare icon={Lock} color="grey" />}
        title={name}
        titleLines={1}
        note="শীঘ্রই আসছে"
        end={<Icon of={Lock} size={18} color="grey" />}
        onPress={() => showSnack('এই তাকটি এখনো খোলা হয়নি — শীঘ্রই আসছে')}
      />
    );
  }
  return (
    <Entry
      icon={<IconSquare icon={FolderOpen} color="brand" />}
      title={name}
      titleLines={1}
      note={whatIsThere(track)}
      onPress={() =>
        void page.push(
          <TrackDocsScreen
            trackId={track.id}
            name={name}
            category={asText(category.key)}
            label={asText(category.label)}
          />,
        )
      }
    />
  );
}

/**
 * Sums up a track in one line. With 12 PDFs and no exams the second part is `false` and is
 * filtered out, so no separator appears; with both counts above zero the two parts are joined by
 * the dot.
 */
function whatIsThere(track: JsonMap): string {
  const pdfs = asInt(track.pdf_count) ?? 0;
  const exams = asInt(track.archive_count) ?? 0;
  const parts = [
    pdfs > 0 && `${bn(pdfs)}টি পিডিএফ`,
    exams > 0 && `${bn(exams)}টি পরীক্ষার প্রশ্ন ও সমাধান`,
  ];
  // Two zero or missing counts leave nothing to join, and the resulting empty string is falsy, so
  // the fallback text is taken.
  return parts.filter(Boolean).join(' · ') || 'শীঘ্রই যোগ হবে';
}
