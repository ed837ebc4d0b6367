import { House, type LucideIcon, NotebookPen, UserRound } from 'lucide-react';
import type { ReactNode } from 'react';
import { ExamSectionsScreen, ProfileScreen } from '../pages';
import { DashboardOverview } from './dashboard/dashboard_overview';

interface HomeTab {
  label: string;
  icon: LucideIcon;
  view: (shown: boolean) => ReactNode;
  /** The number of the same place beside the sidebar. */
  shell?: number;
}

/** What a phone's home holds itself. */
export const TABS: readonly HomeTab[] = [
  { label: 'হোম', icon: House, view: (shown) => <DashboardOverview shown={shown} /> },
  {
    label: 'পরীক্ষা',
    icon: NotebookPen,
    view: () => <ExamSectionsScreen embedded />,
    shell: 1,
  },
  { label: 'প্রোফাইল', icon: UserRound, view: () => <ProfileScreen embedded />, shell: 15 },
];
