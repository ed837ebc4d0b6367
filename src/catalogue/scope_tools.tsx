/*
 * Draws a set of tiles that each open one screen about the same scope. A press builds the screen
 * with that scope and pushes it on the current page's stack, so nothing is made for a tile that is
 * not pressed. The number of exams that are over goes to the archive tile only, and tiles from the
 * caller come last.
 */
import { Archive, CalendarDays, ChartColumn, ClipboardList, Trophy } from 'lucide-react';
import type { ReactNode } from 'react';
import { usePage } from '../kit/page/page_context';
import {
  ArchiveScreen,
  MeritScreen,
  MyResultsScreen,
  RoutineScreen,
  SyllabusScreen,
} from '../pages';
import type { ExamScope } from '../widgets/exams/exam_scope';
import { Tile, Tiles } from '../widgets/tiles/tiles';

interface Props {
  /**
   * Handed on as it is to each screen. The syllabus screen gets no exam besides, and so shows the
   * courses of the scope.
   */
  scope: ExamScope;
  /** How many exams of the scope are over. */
  archived?: number | null;
  /** More tiles. */
  children?: ReactNode;
}

/** All that there is about the exams of a scope besides taking them. */
export function ScopeTools({ scope, archived, children }: Props) {
  const page = usePage();
  return (
    <Tiles>
      <Tile
        icon={CalendarDays}
        label="রুটিন"
        onPress={() => page.push(<RoutineScreen scope={scope} />)}
      />
      <Tile
        icon={ClipboardList}
        label="সিলেবাস"
        onPress={() => page.push(<SyllabusScreen scope={scope} />)}
      />
      <Tile
        icon={Archive}
        label="আর্কাইভ"
        count={archived}
        onPress={() => page.push(<ArchiveScreen scope={scope} />)}
      />
      <Tile
        icon={ChartColumn}
        label="আমার ফলাফল"
        onPress={() => page.push(<MyResultsScreen scope={scope} />)}
      />
      <Tile
        icon={Trophy}
        label="মেধা তালিকা"
        onPress={() => page.push(<MeritScreen scope={scope} />)}
      />
      {children}
    </Tiles>
  );
}
