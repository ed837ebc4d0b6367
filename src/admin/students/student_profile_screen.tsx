/*
 * Loads everything about one student in a single call and spreads it over the cards of the page.
 * The reply is taken apart once, in the loader, so the cards receive maps and lists and needn't
 * know its shape. The screen can also be reduced to its id and built again from it, which is what
 * the two functions at the end are for.
 */
import { RefreshCw } from 'lucide-react';
import { StudentsDeskApi } from '../../api/desks/students_calls';
import { needMap } from '../../api/shape';
import { IconButton } from '../../kit/look/button';
import { ResponsiveCenter } from '../../kit/look/layout';
import { Cards } from '../../kit/page/crash_card';
import { Loaded, useLoad } from '../../kit/page/load';
import { Page } from '../../kit/page/page';
import { Renewing } from '../../kit/page/renewing';
import type { SavedArgs } from '../../resume/resumable';
import { asList, asMap, isMap } from '../../util/parse';
import { AdminRoleButton } from '../shared/accounts/admin_role';
import { AttemptsCard } from './attempts_card';
import { GrowthCard } from './growth_card';
import { IdentityCard } from './identity_card';
import { PaymentsCard } from './payments_card';
import { StudentFigures } from './student_figures';

interface Props {
  id: number;
}

/** All that matters about one student, on one page. */
export function AdminStudentProfileScreen({ id }: Props) {
  // The id is the load's dependency, so the data belongs to the student whose id the screen was
  // given.
  const student = useLoad(
    async () => {
      // User and stats are read through needMap, as the page is built on them. The three lists go
      // through asList and asMap, so that each card gets an array of maps.
      const reply = await StudentsDeskApi.adminStudent(id);
      return {
        user: needMap(reply.user, 'user'),
        stats: needMap(reply.stats, 'stats'),
        growth: asList(reply.growth).map(asMap),
        payments: asList(reply.payments).map(asMap),
        attempts: asList(reply.attempts).map(asMap),
      };
    },
    [id],
    { again: 'visit' },
  );
  // The trend is passed on only if it is a map; otherwise the growth card gets null and says that
  // there is too little to compare. Payments are left out when there are none, whereas the
  // attempts card stays, because it has its own words for an empty list.
  return (
    <Page
      dark
      title="শিক্ষার্থীর প্রোফাইল"
      actions={<IconButton icon={<RefreshCw size={22} />} label="আবার আনুন" onPress={student.pull} />}
      head={<Renewing of={student} />}
      fill
    >
      <Loaded of={student} retry={false}>
        {({ user, stats, growth, payments, attempts }) => (
          <ResponsiveCenter maxWidth={900} padding={[16, 16, 24, 16]}>
            <Cards gap={14}>
              <IdentityCard user={user} />
              <AdminRoleButton account={user} />
              <StudentFigures stats={stats} />
              <GrowthCard weeks={growth} compared={isMap(stats.trend) ? stats.trend : null} />
              {payments.length > 0 && <PaymentsCard payments={payments} />}
              <AttemptsCard attempts={attempts} />
            </Cards>
          </ResponsiveCenter>
        )}
      </Loaded>
    </Page>
  );
}

// Must use the same key that resumeFrom reads. Renaming one without the other would lose the
// student when the screen is restored.
AdminStudentProfileScreen.resumeAs = ({ id }: Props) => ({ id });
AdminStudentProfileScreen.resumeFrom = (saved: SavedArgs): Props => ({ id: saved.int('id') });
