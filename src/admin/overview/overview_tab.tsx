import { AdminPeopleApi } from '../../api/admin_people_calls';
import { ResponsiveCenter } from '../../kit/look/layout';
import { Cards } from '../../kit/page/crash_card';
import { Loaded, useLoad } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { Renewing } from '../../kit/page/renewing';
import type { JsonMap } from '../../util/parse';
import { countAlerts } from '../alerts';
import { FigureGrid } from './figure_grid';
import { GrowthTrend } from './growth_trend';
import { alertsOf } from './open_work';
import { QuickLinks } from './quick_links';
import { Ratios } from './ratios';
import { RevenueCard } from './revenue_card';
import { loadTopStudents, TopStudents } from './top_students';
import { WorkQueue } from './work_queue';

/** Where the console's day begins: how the service does, and what waits. */
export function OverviewTab() {
  const overview = useLoad(loadOverview, []);
  const best = useLoad(loadTopStudents, []);
  const pull = () => {
    void overview.pull();
    void best.reload();
  };
  return (
    <Page embedded fill head={<Renewing of={overview} />} onPull={pull}>
      <Loaded of={overview} retry={false}>
        {(reply) => (
          <ResponsiveCenter maxWidth={1040} padding={16}>
            <Cards gap={16}>
              <QuickLinks />
              <RevenueCard reply={reply} />
              <Ratios reply={reply} />
              <WorkQueue reply={reply} />
              <FigureGrid reply={reply} />
              <GrowthTrend reply={reply} />
              <TopStudents of={best} />
            </Cards>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

/** The console's badges follow every reply. */
async function loadOverview(): Promise<JsonMap> {
  const reply = await AdminPeopleApi.adminOverview();
  countAlerts(alertsOf(reply));
  return reply;
}
