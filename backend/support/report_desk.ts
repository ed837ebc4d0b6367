/*
 * Lists the problem reports, lets their status be set, and gathers four smaller desks under its
 * own family, so that all of them are reached by mounting this one.
 */
import { pageOf } from '../paging';
import { recordById } from '../records';
import { refuse } from '../refusal';
import { adminFamily, body } from '../request';
import { activityDesk } from './reports/activity_desk';
import { commentDesk } from './reports/comment_desk';
import { questionFeedback } from './reports/question_feedback';
import { reportReply } from './reports/report_reply';
import { violationDesk } from './reports/violation_desk';

/** What students report and say of questions, and what the team makes of it. */
export const reportDesk = adminFamily();

reportDesk.get('/reports', (c) => {
  const { world } = c.var;
  const status = c.req.query('status');
  const found = world.problemReports.filter((report) => !status || report.status === status);
  // The filter narrows the page but not `new_count`: with `status=RESOLVED` it still tells how
  // many reports are NEW.
  return c.json({
    ...pageOf(c, found.toReversed(), reportReply(world)),
    new_count: world.problemReports.filter(({ status }) => status === 'NEW').length,
  });
});

reportDesk.post('/reports/:id/status', async (c) => {
  const { world } = c.var;
  const report = recordById(world.problemReports, c.req.param('id'), 'রিপোর্টটি আর নেই।');
  const { status } = await body(c);
  // The status comes unchecked from the body, so it must be one of these three before it is
  // written to the stored record.
  if (status !== 'NEW' && status !== 'SEEN' && status !== 'RESOLVED') {
    refuse(422, 'এমন কোনো অবস্থা নেই।');
  }
  report.status = status;
  return c.json(reportReply(world)(report));
});

for (const desk of [questionFeedback, commentDesk, violationDesk, activityDesk]) {
  reportDesk.route('/', desk);
}
