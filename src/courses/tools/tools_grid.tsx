/*
 * Lays out a course's tools as a grid of tiles, in the fixed order of one table. The parent
 * supplies the actions and the counts, and nothing is kept here between renders.
 */
import './tools_grid.css';
import {
  Archive,
  CalendarDays,
  ClipboardList,
  FileText,
  ListChecks,
  type LucideIcon,
  Megaphone,
  Trophy,
} from 'lucide-react';
import { Tile } from '../../widgets/tiles/tiles';

type Action = () => unknown;

interface Props {
  onRoutine: Action;
  onSyllabus: Action;
  onMerit: Action;
  onArchive: Action;
  onMistakes: Action;
  /** Left out where the course has none. */
  onCorrections?: Action;
  onMaterials?: Action;
  archiveCount: number;
  correctionsCount: number;
  materialsCount: number;
}

/** The ways into all that a course keeps. */
export function ToolsGrid(props: Props) {
  // An entry is icon, label, action and, for some, a count. One without an action gets no tile, so
  // its count is not seen either. The label is also the React key, so no two may be alike.
  const tools: [LucideIcon, string, Action | undefined, number?][] = [
    [Archive, 'আর্কাইভ', props.onArchive, props.archiveCount],
    [FileText, 'পিডিএফ ও নোট', props.onMaterials, props.materialsCount],
    [CalendarDays, 'রুটিন', props.onRoutine],
    [ClipboardList, 'সিলেবাস', props.onSyllabus],
    [Megaphone, 'সংশোধনী পোস্ট', props.onCorrections, props.correctionsCount],
    [ListChecks, 'ভুল ও উত্তরহীন প্রশ্ন', props.onMistakes],
    [Trophy, 'মেরিট পজিশন', props.onMerit],
  ];
  return (
    <div className="course-tools">
      {tools.map(
        ([icon, label, onPress, badge]) =>
          onPress && <Tile key={label} icon={icon} label={label} badge={badge} onPress={onPress} />,
      )}
    </div>
  );
}
