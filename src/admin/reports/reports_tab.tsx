/*
 * Lays out the reports desk as tabs, each pairing a label with the view of one queue. The first
 * label is a component and not plain text, because it carries a live number: it reads `newReports`
 * from `adminAlerts`, the same value that `UserReportsView` reads for its pill and its filter.
 */
import { Row } from '../../kit/look/layout';
import { useValue } from '../../kit/look/use_value';
import { Page } from '../../kit/page/page';
import { Tabs } from '../../kit/page/tabs';
import { adminAlerts } from '../alerts';
import { CountDot } from '../shared/count_dot';
import { ActivityLogView } from './activity/activity_log_view';
import { CommentModerationView } from './comments/comment_moderation_view';
import { ViolationsView } from './integrity/violations_view';
import { QuestionFeedbackView } from './questions/question_feedback_view';
import { UserReportsView } from './user_reports/user_reports_view';

/** What people complain about, say and do: each queue asks for its rows when it is first opened. */
export const ReportsTab = () => (
  <Page embedded fill>
    <Tabs
      tabs={[
        { label: <NewReports />, view: <UserReportsView /> },
        { label: 'প্রশ্নের নালিশ', view: <QuestionFeedbackView /> },
        { label: 'মন্তব্য', view: <CommentModerationView /> },
        { label: 'পরীক্ষার সততা', view: <ViolationsView /> },
        { label: 'কাজের খাতা', view: <ActivityLogView /> },
      ]}
    />
  </Page>
);

/**
 * As a component of its own it can call `useValue`, so `ReportsTab` itself needs no alerts. At 0
 * the words stand without a dot.
 */
function NewReports() {
  const { newReports } = useValue(adminAlerts);
  return (
    <Row gap={6}>
      ব্যবহারকারীর রিপোর্ট
      {newReports > 0 && <CountDot count={newReports} color="orange" />}
    </Row>
  );
}
