import { Api } from '../api/api';
import { isInExam } from '../api/open_exam';
import { onLink } from '../device/links';
import { rootNavigator } from '../kit/page/navigator';
import { ExamInviteScreen, RootScreen } from '../pages';
import { claimOffer, sharedExamId } from '../resume/shared_exam';

/** A link that reaches the running client leads where it would have led at the start. */
export function followLinks(): void {
  onLink(async () => {
    const visiting = Api.I.token === null;
    if (!isInExam()) await claimOffer();
    // Whoever sits an exam stays with it.
    if (isInExam()) return;
    const examEventId = sharedExamId();
    if (visiting && Api.I.token !== null) void rootNavigator.replaceAll(<RootScreen />);
    else if (examEventId !== null) {
      void rootNavigator.push(<ExamInviteScreen examEventId={examEventId} />);
    }
  });
}
