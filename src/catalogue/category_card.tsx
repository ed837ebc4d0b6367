/*
 * Shows a category of exams as a card that folds, with its counts and a row for each track. The
 * category's slug picks the icon and the color, and the color also sets the tone of the whole
 * card. Pressing a track opens its hub or, when it is locked, a message that says so.
 */
import './category_card.css';
import { ChevronRight, Lock } from 'lucide-react';
import { showLockedMessage } from '../kit/layers/locked_notice';
import { tone } from '../kit/look/box';
import { Pressable } from '../kit/look/button';
import { Fold } from '../kit/look/fold';
import { IconSquare } from '../kit/look/icon_square';
import { Divider } from '../kit/look/layout';
import { Pill } from '../kit/look/pill';
import { Text } from '../kit/look/text';
import { rootNavigator } from '../kit/page/navigator';
import { ExamTrackHubScreen } from '../pages';
import { asFlag, asInt, asRecords, asText, type JsonMap, type RecordMap } from '../util/parse';
import { examColor, examIcon } from './exam_look';

/** One kind of exams with its tracks; open at first. */
export function CategoryCard({ category }: { category: JsonMap }) {
  const slug = asText(category.slug);
  const color = examColor(slug);
  // A count that is missing or null is shown as 0, so the line below the name has no gaps.
  const count = (key: string) => asText(category[key] ?? 0);
  return (
    <div className="category" style={tone(color)}>
      <Fold
        open
        icon={<IconSquare icon={examIcon(slug)} color={color} large />}
        title={
          <>
            <Text size={16} weight={700} height={1.4}>
              {asText(category.name)}
            </Text>
            <Text note weight={400}>
              {`${count('track_count')} ট্র্যাক • ${count('question_count')} প্রশ্ন • ${count('event_count')} টেস্ট`}
            </Text>
          </>
        }
      >
        <Divider />
        {asRecords(category.tracks).map((track) => (
          <TrackRow key={track.id} track={track} />
        ))}
      </Fold>
    </div>
  );
}

function TrackRow({ track }: { track: RecordMap }) {
  const name = asText(track.name);
  const locked = asFlag(track.is_locked);
  // Kept as text for the pill and read as a number only to decide whether there is one: 3 gives a
  // pill, while 0 or a value that asInt reads as null gives none.
  const tests = asText(track.event_count);
  const open = () =>
    void rootNavigator.push(<ExamTrackHubScreen trackId={track.id} title={name} />);
  // A locked row can still be pressed, so that a tap gets an answer. For an open track data-locked
  // must be undefined: React would write false out as the text "false", and a CSS selector for the
  // bare attribute would match it.
  return (
    <Pressable onPress={locked ? () => showLockedMessage(name) : open}>
      <div className="track" data-locked={locked || undefined}>
        {locked ? <Lock size={18} /> : <ChevronRight size={20} />}
        <span>{name}</span>
        {locked && <Pill color="grey">শীঘ্রই</Pill>}
        {!locked && (asInt(tests) ?? 0) > 0 && <Pill color="badge">{`${tests} টেস্ট`}</Pill>}
        <small>{`${asText(track.question_count ?? 0)} প্রশ্ন`}</small>
      </div>
    </Pressable>
  );
}
