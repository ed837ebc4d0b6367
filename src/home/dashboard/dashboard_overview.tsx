/*
 * Puts the students' dashboard together from one set of parts, which useParts loads and the
 * sections share. Every reload started here runs through again: renew is for callers that don't
 * deal with a failure, and pull is for the gesture, whose outcome goes to page.attempt. The second
 * column appears only once parts.rest is set.
 */
import './dashboard_overview.css';
import { AccountApi } from '../../api/account_calls';
import { Api } from '../../api/api';
import { EachPart } from '../../kit/page/crash_card';
import { useInSight } from '../../kit/page/in_sight';
import { OldContent } from '../../kit/page/old_content';
import { Page } from '../../kit/page/page';
import { usePage } from '../../kit/page/page_context';
import { useExamStart } from '../../widgets/exams/use_exam_start';
import { Courses } from './courses';
import { MorePlaces } from './more_places';
import { useParts } from './parts';
import { Progress } from './progress';
import { Products, Slides } from './promos';
import { LaterExams, OpenExam } from './soon_exams';

/** The first thing that students see: what runs now, what comes next, and the ways on. */
export function DashboardOverview({ shown }: { shown: boolean }) {
  const page = usePage();
  const inSight = useInSight(shown);
  const [parts, reload] = useParts(inSight);
  // Started without a line, the client doesn't know yet who is signed in, nor whose desk to offer.
  const again = () => {
    // The question about the user runs beside the reload, which doesn't wait for it. Its failure
    // is dropped, so the reload's promise alone tells whether again succeeded.
    if (Api.user.now.id === undefined) AccountApi.me().catch(() => {});
    return reload();
  };
  // Drops the rejection, which would otherwise count as uncaught where the caller ignores the
  // promise.
  const renew = () => again().catch(() => {});
  const pull = () => page.attempt(again);
  // Until the exams are loaded this gets undefined for the upcoming ones. Being a hook, it has to
  // be called even then.
  useExamStart(parts.exams?.upcoming, renew, shown);
  // A failure reaches OldContent only when there are exams to show, so it speaks of content that
  // is already on the page. A failed first load, with no exams yet, isn't passed to it.
  return (
    <Page embedded title="হোম" onPull={pull}>
      <OldContent of={{ failure: parts.exams && parts.failure, reload: renew }} />
      <div className="dashboard">
        <div>
          <div>
            <EachPart>
              <Slides parts={parts} inSight={inSight} />
              <Products promos={parts.promos} />
              <OpenExam parts={parts} onReload={renew} />
              <Courses courses={parts.courses} />
              <LaterExams parts={parts} />
            </EachPart>
          </div>
          {parts.rest && (
            <div>
              <EachPart>
                <Progress attempts={parts.attempts} streak={parts.streak} />
                <MorePlaces categories={parts.categories} />
              </EachPart>
            </div>
          )}
        </div>
      </div>
    </Page>
  );
}
