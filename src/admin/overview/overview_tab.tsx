/*
 * Puts the overview together from two loads that run apart from each other. DeskPage follows the
 * first and hands its reply to the cards, which read their own figures from it; the best students
 * come from the second, so their failing or being late doesn't hold back the rest.
 */
import { Cards } from '../../kit/page/crash_card';
import { useLoad } from '../../kit/page/load';
import { loadOverview } from '../load_overview';
import { DeskPage } from '../shared/desk_page';
import { FigureGrid } from './figure_grid';
import { GrowthTrend } from './growth_trend';
import { QuickLinks } from './quick_links';
import { Ratios } from './ratios';
import { RevenueCard } from './revenue_card';
import { loadTopStudents, TopStudents } from './top_students';
import { WorkQueue } from './work_queue';

/** Where the console's day begins: how the service does, and what waits. */
export function OverviewTab() {
  const overview = useLoad(loadOverview, [], { again: 'visit' });
  // Passed on whole, not as a value: TopStudents itself treats a missing value as an empty list.
  const best = useLoad(loadTopStudents, [], { again: 'visit' });
  // One pull renews both loads. Neither is waited for here.
  const pull = () => {
    void overview.pull();
    void best.reload();
  };
  return (
    <DeskPage of={overview} maxWidth={1040} onPull={pull}>
      {(reply) => (
        <Cards gap={16}>
          <QuickLinks />
          <RevenueCard reply={reply} />
          <Ratios reply={reply} />
          <WorkQueue reply={reply} />
          <FigureGrid reply={reply} />
          <GrowthTrend reply={reply} />
          <TopStudents of={best} />
        </Cards>
      )}
    </DeskPage>
  );
}
