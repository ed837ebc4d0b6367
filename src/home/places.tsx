import {
  Bookmark,
  BookX,
  Bot,
  ChartNoAxesCombined,
  ClipboardPenLine,
  Crown,
  Files,
  GraduationCap,
  Headset,
  History,
  Library,
  LibraryBig,
  ListChecks,
  type LucideIcon,
  NotebookPen,
  PenLine,
  ReceiptText,
  Route,
  Shapes,
  ShieldUser,
  Store,
  UserRound,
} from 'lucide-react';
import type { ReactNode } from 'react';
import { Api } from '../api/api';
import { PreviewMode } from '../api/preview_mode';
import { useValue } from '../kit/look/use_value';
import type { PageRoute } from '../kit/page/navigator';
import {
  BookmarksScreen,
  CheckerScreen,
  CoursesScreen,
  DocumentsScreen,
  ExamHomeScreen,
  ExamSectionsScreen,
  ExamTypesScreen,
  GuideScreen,
  HistoryScreen,
  LibraryScreen,
  MistakesScreen,
  ProfileScreen,
  ProgressScreen,
  StoreHubScreen,
  SubjectsScreen,
  SubscriptionScreen,
  SupportScreen,
  TransactionsScreen,
  TutorScreen,
  WrittenExamListScreen,
} from '../pages';
import { asFlag, type JsonMap } from '../util/parse';
import {
  HiddenFeatures,
  type LockedFeature,
  openUnlessLocked,
  useTutorVisible,
} from '../widgets/hidden_features';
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
  /** Another kind of place begins here: the list is long. */
  begins?: boolean;
  /** The phone's bottom bar leads there too, though it is no tab. */
  bar?: boolean;
  /** The dashboard has a tile for it, among the ways to study or to buy. */
  tile?: 'study' | 'buy';
  /** It stays in sight while the administrators have locked it. */
  lock?: LockedFeature;
  /** Nobody sees it until it is known that the AI tutor is open. */
  tutor?: boolean;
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
    begins: true,
    view: (embedded) => <ExamSectionsScreen embedded={embedded} />,
    tab: true,
  },
  {
    shell: 2,
    label: 'সব পরীক্ষা',
    icon: ListChecks,
    view: (embedded) => <ExamHomeScreen embedded={embedded} />,
    tile: 'study',
  },
  {
    shell: 3,
    label: 'লিখিত পরীক্ষা',
    icon: PenLine,
    view: (embedded) => <WrittenExamListScreen embedded={embedded} />,
  },
  {
    shell: 9,
    label: 'কোর্স',
    icon: GraduationCap,
    view: () => <CoursesScreen />,
  },
  {
    shell: 4,
    label: 'বিষয়ভিত্তিক অনুশীলন',
    icon: LibraryBig,
    begins: true,
    view: (embedded) => <SubjectsScreen embedded={embedded} />,
    tile: 'study',
    lock: 'subjects',
  },
  {
    shell: 5,
    label: 'ভুল খাতা',
    icon: BookX,
    view: (embedded) => <MistakesScreen embedded={embedded} />,
    tile: 'study',
  },
  {
    shell: 6,
    label: 'বুকমার্ক',
    icon: Bookmark,
    view: (embedded) => <BookmarksScreen embedded={embedded} />,
    tile: 'study',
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
    shell: 11,
    label: 'ডকুমেন্টস',
    icon: Files,
    begins: true,
    view: () => <DocumentsScreen />,
    bar: true,
  },
  {
    shell: 13,
    label: 'AI টিউটর',
    icon: Bot,
    view: () => <TutorScreen />,
    bar: true,
    tile: 'study',
    tutor: true,
  },
  {
    shell: 14,
    label: 'রোডম্যাপ',
    icon: Route,
    view: () => <GuideScreen />,
    tile: 'study',
  },
  {
    label: 'পরীক্ষার ধরন',
    icon: Shapes,
    view: () => <ExamTypesScreen />,
    lock: 'exam_types',
  },
  {
    shell: 12,
    label: 'স্টোর',
    icon: Store,
    begins: true,
    view: (embedded) => <StoreHubScreen embedded={embedded} />,
    tile: 'buy',
    lock: 'store',
  },
  {
    shell: 18,
    label: 'আমার লাইব্রেরি',
    icon: Library,
    view: (embedded) => <LibraryScreen embedded={embedded} />,
    tile: 'buy',
  },
  {
    shell: 19,
    label: 'প্রিমিয়াম',
    icon: Crown,
    view: (embedded) => <SubscriptionScreen embedded={embedded} />,
    tile: 'buy',
  },
  {
    label: 'লেনদেন হিস্ট্রি',
    icon: ReceiptText,
    view: () => <TransactionsScreen />,
    tile: 'buy',
  },
  {
    shell: 15,
    label: 'প্রোফাইল',
    icon: UserRound,
    begins: true,
    view: (embedded) => <ProfileScreen embedded={embedded} />,
  },
  {
    shell: 16,
    label: 'সাপোর্ট',
    icon: Headset,
    view: (embedded) => <SupportScreen embedded={embedded} />,
  },
];

/** What this user finds, the own desk first. The student view shows no desks. */
export function placesOf(user: JsonMap, studentView: boolean): readonly Place[] {
  const desks = PLACES.filter(({ desk }) => desk && !studentView && asFlag(user[desk]));
  return [...desks, ...PLACES.filter(({ desk }) => !desk)];
}

/** The places that the signed-in user finds. The component is drawn anew when they change. */
export function usePlaces(): readonly Place[] {
  const isTutorOpen = useTutorVisible();
  const places = placesOf(useValue(Api.user), useValue(PreviewMode.asGuest));
  return places.filter(({ tutor }) => !tutor || isTutorOpen);
}

/** Goes there, or tells that it is locked. */
export function visit({ lock, label }: Place, go: () => void): void {
  if (lock) openUnlessLocked(label, () => HiddenFeatures.locked(lock), go);
  else go();
}

/** Opens a place as a page of its own, over the page that asks. */
export const openPlace = (page: PageRoute, place: Place): void =>
  visit(place, () => void page.push(place.view()));
