import {
  Bookmark,
  BookX,
  ChartNoAxesCombined,
  ClipboardPenLine,
  GraduationCap,
  Headset,
  History,
  LibraryBig,
  ListChecks,
  type LucideIcon,
  NotebookPen,
  PenLine,
  Shapes,
  ShieldUser,
  UserRound,
} from 'lucide-react';
import type { ReactNode } from 'react';
import type { PageRoute } from '../kit/page/navigator';
import {
  BookmarksScreen,
  CheckerScreen,
  CoursesScreen,
  ExamHomeScreen,
  ExamSectionsScreen,
  ExamTypesScreen,
  HistoryScreen,
  MistakesScreen,
  ProfileScreen,
  ProgressScreen,
  SubjectsScreen,
  SupportScreen,
  WrittenExamListScreen,
} from '../pages';
import { asFlag, type JsonMap } from '../util/parse';
import { HiddenFeatures, type LockedFeature, openUnlessLocked } from '../widgets/hidden_features';
import { AdminGate } from './admin_gate';

/** A page that people reach from the home. */
export interface Place {
  /** The number by which devices remember that it was open beside the wide shell's sidebar. */
  shell?: number;
  label: string;
  icon: LucideIcon;
  /** Embedded, beside the wide shell's sidebar, it has no bar of its own. */
  view: (embedded?: boolean) => ReactNode;
  /** The phone's menu leaves it out: a tab leads there. */
  tab?: boolean;
  /** The dashboard has a tile for it. */
  tile?: boolean;
  /** It stays in sight while the administrators have locked it. */
  lock?: LockedFeature;
  /** The desk of those whose account has this flag. */
  desk?: 'is_admin' | 'is_checker';
}

/** All of them, in the order in which menu, sidebar and dashboard show them. */
export const PLACES: readonly Place[] = [
  {
    shell: 10,
    label: 'অ্যাডমিন প্যানেল',
    icon: ShieldUser,
    view: (embedded) => <AdminGate embedded={embedded} />,
    desk: 'is_admin',
  },
  {
    shell: 17,
    label: 'খাতা দেখা',
    icon: ClipboardPenLine,
    view: (embedded) => <CheckerScreen embedded={embedded} />,
    desk: 'is_checker',
  },
  {
    shell: 1,
    label: 'পরীক্ষা সেকশন',
    icon: NotebookPen,
    view: (embedded) => <ExamSectionsScreen embedded={embedded} />,
    tab: true,
  },
  {
    shell: 2,
    label: 'সব পরীক্ষা',
    icon: ListChecks,
    view: (embedded) => <ExamHomeScreen embedded={embedded} />,
    tile: true,
  },
  {
    shell: 3,
    label: 'লিখিত পরীক্ষা',
    icon: PenLine,
    view: (embedded) => <WrittenExamListScreen embedded={embedded} />,
  },
  {
    shell: 4,
    label: 'বিষয়ভিত্তিক অনুশীলন',
    icon: LibraryBig,
    view: (embedded) => <SubjectsScreen embedded={embedded} />,
    tile: true,
    lock: 'subjects',
  },
  {
    shell: 5,
    label: 'ভুল খাতা',
    icon: BookX,
    view: (embedded) => <MistakesScreen embedded={embedded} />,
    tile: true,
  },
  {
    shell: 6,
    label: 'বুকমার্ক',
    icon: Bookmark,
    view: (embedded) => <BookmarksScreen embedded={embedded} />,
    tile: true,
  },
  {
    shell: 7,
    label: 'আমার অগ্রগতি',
    icon: ChartNoAxesCombined,
    view: (embedded) => <ProgressScreen embedded={embedded} />,
  },
  {
    shell: 8,
    label: 'আমার ফলাফল',
    icon: History,
    view: (embedded) => <HistoryScreen embedded={embedded} />,
  },
  {
    shell: 15,
    label: 'প্রোফাইল',
    icon: UserRound,
    view: (embedded) => <ProfileScreen embedded={embedded} />,
  },
  {
    shell: 16,
    label: 'সাপোর্ট',
    icon: Headset,
    view: (embedded) => <SupportScreen embedded={embedded} />,
  },
  {
    label: 'কোর্স',
    icon: GraduationCap,
    view: () => <CoursesScreen />,
  },
  {
    label: 'পরীক্ষার ধরন',
    icon: Shapes,
    view: () => <ExamTypesScreen />,
    lock: 'exam_types',
  },
];

/** What this user finds, the own desk first. The student view shows no desks. */
export function placesOf(user: JsonMap, studentView: boolean): readonly Place[] {
  const desks = PLACES.filter(({ desk }) => desk && !studentView && asFlag(user[desk]));
  return [...desks, ...PLACES.filter(({ desk }) => !desk)];
}

/** Goes there, or tells that it is locked. */
export function visit({ lock, label }: Place, go: () => void): void {
  if (lock) openUnlessLocked(label, () => HiddenFeatures.locked(lock), go);
  else go();
}

/** Opens a place as a page of its own, over the page that asks. */
export const openPlace = (page: PageRoute, place: Place): void =>
  visit(place, () => void page.push(place.view()));
