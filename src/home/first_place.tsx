import { House } from 'lucide-react';
import { DashboardOverview } from './dashboard/dashboard_overview';
import type { Place } from './places';

/** Where everybody begins beside the sidebar. In a narrow window the phone's home is seen instead. */
export const HOME: Place = {
  shell: 0,
  label: 'হোম',
  icon: House,
  view: (embedded) => <DashboardOverview shown={embedded === true} />,
};
