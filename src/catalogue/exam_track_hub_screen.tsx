/*
 * Shows one track: its next exam, a way into practice and a tile for each kind of exam it has. Two
 * loads run side by side. The page waits for the hub boxes, while the track's figures only feed
 * the info sheet and the practice buttons, so the page works without them. A kind's tile passes
 * the track on to the next screen as part of a scope.
 */
import { Info, Zap } from 'lucide-react';
import { ExamApi } from '../api/exam_calls';
import { SheetHead } from '../kit/layers/sheet_head';
import { Button, IconButton } from '../kit/look/button';
import { Figure, Figures } from '../kit/look/figure';
import { Box, Column } from '../kit/look/layout';
import { useLoad } from '../kit/page/load';
import { rootNavigator } from '../kit/page/navigator';
import { usePage } from '../kit/page/page_context';
import { ExamTypeHubScreen, PracticeScreen } from '../pages';
import type { SavedArgs } from '../resume/resumable';
import { bn } from '../util/digits';
import { asInt, asList, asMap, asRecords, type JsonMap } from '../util/parse';
import { ExamCard } from '../widgets/exams/exam_card';
import { EXAM_TYPES } from '../widgets/exams/exam_types';
import { useExamStart } from '../widgets/exams/use_exam_start';
import { Tile, Tiles } from '../widgets/tiles/tiles';
import { CataloguePage, Section, titleOf } from './catalogue_page';
import { NothingSoon } from './live_exams';

interface Props {
  trackId: number;
  title: string;
}

/** One job exam that students prepare for: what is on now, and its exams by kind. */
export function ExamTrackHubScreen({ trackId, title }: Props) {
  const page = usePage();
  const hub = useLoad(() => ExamApi.examHubBoxes({ trackId }), [trackId]);
  useExamStart(hub.value?.upcoming, hub.reload);
  // Only its figures: nobody misses them for long.
  const track = useLoad(() => ExamApi.examHubTrack(trackId), [trackId], { again: 'never' });
  const info = track.value;
  // Practice is allowed until the figures are there, and also when the count cannot be read. Only
  // a count of exactly 0 turns the buttons off.
  const hasQuestions = !info || asInt(info.question_count) !== 0;
  const practise = () =>
    void rootNavigator.push(<PracticeScreen title={`${title} — অনুশীলন`} xtrack={trackId} />);
  // The parameter hides the outer track, which is the load, and stands for the loaded figures.
  // They are sure to be there, since the button that calls this appears only once info is set.
  const showInfo = (track: JsonMap) =>
    page.sheet<void>((close) => (
      <Column gap={12} padding={[0, 0, 20, 0]}>
        <SheetHead title={title} />
        <Box padding={[0, 16]}>
          <Figures plain>
            <Figure label="মোট প্রশ্ন" value={bn(track.question_count ?? 0)} />
            <Figure label="মোট পরীক্ষা" value={bn(track.event_count ?? 0)} />
          </Figures>
        </Box>
        <Box padding={[4, 16, 0, 16]}>
          <Button
            icon={<Zap size={20} />}
            disabled={!hasQuestions}
            onPress={() => {
              // The sheet belongs to this page and the practice screen goes to the root navigator,
              // so the sheet is closed first and not left open behind it.
              close();
              practise();
            }}
          >
            অনুশীলন শুরু করুন
          </Button>
        </Box>
      </Column>
    ));
  return (
    <CataloguePage
      title={title}
      of={hub}
      actions={
        info && (
          <IconButton
            icon={<Info size={22} />}
            label="ট্র্যাক সম্পর্কে"
            onPress={() => showInfo(info)}
          />
        )
      }
    >
      {({ running, upcoming, types }) => {
        // A running exam goes before an upcoming one, and only the first in the order of the reply
        // is shown. With two running and three upcoming exams that is the first running one.
        const next = asRecords(running)[0] ?? asRecords(upcoming)[0];
        return (
          <>
            {next ? <ExamCard exam={next} /> : <NothingSoon />}
            <Button
              kind="outlined"
              icon={<Zap size={20} />}
              disabled={!hasQuestions}
              onPress={practise}
            >
              দ্রুত অনুশীলন শুরু করুন
            </Button>
            <Types types={asList(types).map(asMap)} trackId={trackId} track={title} />
          </>
        );
      }}
    </CataloguePage>
  );
}

// The id is saved as track, not trackId, and resumeFrom has to read the same key.
ExamTrackHubScreen.resumeAs = ({ trackId, title }: Props) => ({ track: trackId, title });
ExamTrackHubScreen.resumeFrom = (saved: SavedArgs): Props => ({
  trackId: saved.int('track'),
  title: saved.text('title', ''),
});

interface TypesProps {
  types: JsonMap[];
  trackId: number;
  /** The track's name, which goes along to all pages from here: they look alike in every track. */
  track: string;
}

function Types({ types, trackId, track }: TypesProps) {
  const page = usePage();
  // A lookup from type to count; if a type came twice, the last count would win.
  const counts = new Map(types.map(({ type, count }) => [type, asInt(count)]));
  // Going through EXAM_TYPES keeps the tiles in its order and drops types that it does not list.
  // The test is for presence and not for the count, so a type with a count of 0 keeps its tile.
  const known = EXAM_TYPES.filter(({ code }) => counts.has(code));
  // Without a known type the whole section goes, heading included.
  if (known.length === 0) return null;
  return (
    <Section title="পরীক্ষার ধরন">
      <Tiles>
        {known.map(({ code, name, icon }) => (
          <Tile
            key={code}
            icon={icon}
            label={name}
            count={counts.get(code)}
            onPress={() => {
              // For a track X and a kind Y the label is "X, Y", while the title below becomes "Y —
              // X". The label travels with the scope, so that a page further on can add it to its
              // own title.
              const scope = { trackId, type: code, label: `${track}, ${name}` };
              const title = titleOf(name, { label: track });
              void page.push(<ExamTypeHubScreen scope={scope} title={title} />);
            }}
          />
        ))}
      </Tiles>
    </Section>
  );
}
